"""Says which packages are missing before anything fails for want of them. The game itself needs none of these."""
import subprocess

PACKAGES = ["ffmpeg", "fluidsynth", "musescore-general-soundfont", "python3-numpy"]


def files_of(package):
    return subprocess.run(["dpkg", "-L", package], capture_output=True, text=True, check=False).stdout.splitlines()


missing = [package for package in PACKAGES if not files_of(package)]
if missing:
    raise SystemExit(f"Please install, as root: apt-get install {' '.join(missing)}")

// How the picture of the cover of clouds lies on the sky: three times around, and finest at the horizon.
const float pictureWidth = 2.0943951; // radians

float HeightInPicture(float rise) { return 1.25 * rise / (abs(rise) + 0.36) + 0.16; }

float RiseAt(float height) {
    float share = (height - 0.16) / 1.25;
    return 0.36 * share / (1.0 - abs(share));
}

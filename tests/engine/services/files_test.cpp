/*
 * Checks file writing against planned troubles, which are looked up by file name.
 */
#include "engine/services/files.h"

#include <gmock/gmock.h>

#include <system_error>

using namespace engine;

TEST(Files, KeepTheirContentWhenAWriteFails) {
    TemporaryFolder folder;
    const auto file = folder.path / "save.bin";
    ReplaceFile(file, "old content");
    for (const FileTrouble trouble : {FileTrouble::DENIED, FileTrouble::DISK_FULL}) {
        fileTroubles = {{"save.bin", trouble}};
        EXPECT_THROW(ReplaceFile(file, "new content"), std::system_error);
        fileTroubles.clear();
        EXPECT_EQ(ReadFile(file), "old content");
        // The new content goes to a file beside the old one first; after a failure that file must
        // be gone too.
        EXPECT_FALSE(FileExists(folder.path / "save.bin.new"));
    }
    ReplaceFile(file, "new content");
    EXPECT_EQ(ReadFile(file), "new content");
}

TEST(Files, CanLieAboutWhatTheyWrote) {
    TemporaryFolder folder;
    fileTroubles = {{"short", FileTrouble::SHORT_WRITE}, {"denied", FileTrouble::DENIED}};
    ReplaceFile(folder.path / "short", "12345678");
    // A short write raises no error: half of the eight bytes arrive and only reading shows it.
    EXPECT_EQ(ReadFile(folder.path / "short"), "1234");
    EXPECT_THROW(DeleteFile(folder.path / "denied"), std::system_error);
    fileTroubles.clear();
    DeleteFile(folder.path / "short");
    // Deleting a file that is already gone is no error.
    DeleteFile(folder.path / "short");
    EXPECT_FALSE(FileExists(folder.path / "short"));
    // A missing file gives no value, which differs from an empty one.
    EXPECT_EQ(ReadFile(folder.path / "short"), std::nullopt);
}

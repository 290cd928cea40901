/*
 * Checks the file helpers against real folders: what may be cleared, how failures show, and what
 * is left afterwards. Temporary folders keep the tests apart, and a harness decides where
 * Files.Cache and Files.Persistent lie, so it has to be started before these are used.
 */
using Engine.Hosting;
using Engine.Storage;
using Engine.Testing;

namespace Engine.Tests.Storage;

public sealed class FilesTests
{
    [Fact]
    public void Clear_empties_only_the_games_own_folders()
    {
        using var profile = new TemporaryFolder();
        using var elsewhere = new TemporaryFolder();
        using var game = GameHarness.Start(new GameSetup { ProfileFolder = profile.Path });
        var letter = Path.Combine(elsewhere.Path, "letter");
        File.WriteAllText(letter, "");
        Files.ReplaceFile(Path.Combine(Files.Cache, "a", "b"), [1]);
        var link = Directory.CreateSymbolicLink(Path.Combine(Files.Cache, "link"), elsewhere.Path).FullName;

        // The parent, a way out through "..", a neighbour that shares the prefix, a strange
        // folder, and a link inside the cache that leads out of it.
        string[] foreign = [profile.Path, Files.Cache + "/..", Files.Cache + "2", elsewhere.Path, link];
        Assert.All(foreign, folder => Assert.Throws<ArgumentException>(() => Files.Clear(folder)));
        Files.Clear(Files.Cache);

        Assert.Empty(Directory.GetFileSystemEntries(Files.Cache));
        // The link went with the cache's content, but the file it led to must remain.
        Assert.True(File.Exists(letter));
    }

    [Fact]
    public void A_folder_that_cannot_be_made_fails_its_writers_and_not_those_who_ask_for_its_path()
    {
        using var profile = new TemporaryFolder();
        var blocked = Path.Combine(profile.Path, "cache");
        // A file where the folder belongs makes creating it fail.
        File.WriteAllText(blocked, "");
        using var game = GameHarness.Start(new GameSetup { ProfileFolder = profile.Path });

        Assert.Equal(blocked, Files.Cache);
        Assert.ThrowsAny<IOException>(() => Files.ReplaceFile(Path.Combine(Files.Cache, "a"), [1]));
    }

    [Fact]
    public void The_systems_own_full_disk_is_recognised()
    {
        if (OperatingSystem.IsLinux())
        {
            // Linux answers each write to this device with the error for a full disk.
            Assert.Throws<DiskFullException>(() => Files.Write("/dev/full", file => file.Write([1])));
        }

        Assert.False(Files.IsDiskFull(new FileNotFoundException()));
    }

    [Fact]
    public void An_empty_folder_is_never_deleted_from_under_a_file_that_is_being_made()
    {
        using var root = new TemporaryFolder();
        var folder = Path.Combine(root.Path, "drafts");

        // Rounds on several threads make and remove the same folder. Without coordination one
        // could delete it between another's creating the folder and opening its file. Each round
        // removes its own file first, so the last leaves nothing.
        Parallel.For(0, 20_000, round =>
        {
            var file = Path.Combine(folder, $"{round}");
            Files.Write(file, _ => { });
            File.Delete(file);
            Files.DeleteEmptyFolder(folder);
        });

        Assert.False(Directory.Exists(folder));
    }

    [Fact]
    public void A_session_without_a_profile_leaves_nothing_behind()
    {
        string path;
        using (GameHarness.Start())
        {
            Files.ReplaceFile(path = Path.Combine(Files.Persistent, "note"), [1]);
            Assert.True(File.Exists(path));
        }

        Assert.False(File.Exists(path));
    }
}

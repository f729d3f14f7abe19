/*
 * Checks how the resource manager finds packages through their index, notices damaged ones and
 * reports a bundle that failed. Each test builds its own packages with PackedContent and starts a
 * RunningLoader on them, so damage done by one test does not reach the next. The tests change
 * files through PackedContent.Replace while the loader is running and compare what ResourceManager
 * answers with the index read from disk. Work that spans frames is driven to its end by
 * game.Finish.
 */
using Orvex.Core;
using VeltEngine;
using ZResource;

namespace Data.Tests;

[Collection(nameof(TableFiles))]
public sealed class PackageIndexTests : IDisposable
{
    /// <summary>
    /// Field initialisers run in textual order, so the packages lie on disk before the loader
    /// starts. Dispose goes the other way round.
    /// </summary>
    readonly PackedContent content = new(("assets/texts/note.txt", "hello"u8.ToArray()), ("data/a.txt", "a"u8.ToArray()));
    readonly RunningLoader game = new(isDownloaded: true);

    public void Dispose()
    {
        game.Dispose();
        content.Dispose();
    }

    [Fact]
    public void Packages_are_found_where_the_index_lies()
    {
        Assert.Equal(PackedContent.Resources + "m0.pkg", ResourceManager.GetPkgLocationByIndex(0));
        // One number more than there are packages has its place inside the program.
        Assert.Equal(Application.StreamingAssetsPath + "/container/m3.pkg", ResourceManager.GetPkgLocationByIndex(3));
        // An index beyond that gives an empty path and exactly one logged error, not an exception.
        Assert.Single(LoggedErrors.During(() => Assert.Equal("", ResourceManager.GetPkgLocationByIndex(9))));
        var bundle = PackedContent.Index.Bundles[^1];
        Assert.True(ResourceManager.GetPkgAbInfo(bundle.Name, out var entry));
        Assert.Equal(new((uint)bundle.Offset, bundle.Package), entry);
    }

    [Fact]
    public void Checking_tells_what_is_wrong_with_each_package_and_changes_nothing()
    {
        Assert.True(ResourceManager.VerifyPkg(out var faults));
        Assert.Empty(faults);
        // Package 0 is cut short and package 2 keeps its length but has its first byte inverted;
        // both give reason 0. Package 1 is one byte too long and gives reason 1.
        PackedContent.Replace("m0.pkg", bytes => bytes[..11]);
        PackedContent.Replace("m1.pkg", bytes => [.. bytes, 0]);
        PackedContent.Replace("m2.pkg", bytes => [(byte)~bytes[0], .. bytes[1..]]);
        Assert.False(ResourceManager.VerifyPkg(out faults));
        Assert.Equal([0, 1, 0], Enumerable.Range(0, 3).Select(package => faults[package].Reason));
        Assert.Equal(PackedContent.Resources + "m0.pkg", ResourceManager.GetPkgLocationByIndex(0));
    }

    [Fact]
    public void One_changed_byte_in_a_package_is_found()
    {
        var progress = new List<float>();
        Assert.Empty(game.Finish(ResourceManager.FindChangedPkg(progress.Add)));
        // Progress may repeat a value but must not fall, and it has to end at exactly 1.
        Assert.Equal(progress.Order(), progress);
        Assert.Equal(1, progress[^1]);

        // Inverting byte 4 keeps the length, so only a check of the contents can notice it.
        PackedContent.Replace("m0.pkg", bytes => [.. bytes[..4], (byte)~bytes[4], .. bytes[5..]]);
        Assert.Equal([PackedContent.Resources + "m0.pkg"], game.Finish(ResourceManager.FindChangedPkg(_ => { })));
        // Inverting the same byte again restores the package, so the next check starts from whole
        // files.
        PackedContent.Replace("m0.pkg", bytes => [.. bytes[..4], (byte)~bytes[4], .. bytes[5..]]);
        Assert.Empty(ResourceManager.FindMissingPkg());
        // A package of the wrong length counts as missing, just like one that is gone.
        PackedContent.Replace("meta.pkg", bytes => bytes[..^1]);
        Assert.Equal([PackedContent.Resources + "meta.pkg"], ResourceManager.FindMissingPkg());
        File.Delete(PackedContent.Resources + "meta.pkg");
        Assert.Equal([PackedContent.Resources + "meta.pkg"], ResourceManager.FindMissingPkg());
    }

    [Fact]
    public void A_bundle_that_failed_is_reported_with_digests_of_its_files()
    {
        var bundle = PackedContent.Index.Bundles[^1];
        string Report(string stored)
        {
            var progress = new List<float>();
            // Assert.Single also proves that one check logs one error, whose text is the report.
            var report = Assert.Single(LoggedErrors.During(() => game.Finish(ResourceManager.SimpleCheckResourceComplete(stored, progress.Add))));
            Assert.Equal(progress.Order(), progress);
            return report;
        }

        string Digest(string file) => Convert.ToHexString(System.Security.Cryptography.MD5.HashData(File.ReadAllBytes(PackedContent.Resources + file)));
        var meta = Digest("meta.pkg");
        // A bundle in the index is reported with its offset and the digest of its package, a
        // number not in the index as noinpkg, and text that is no number as formaterror.
        Assert.Equal($"{bundle.Name} meta:{meta} in pkg off:{bundle.Offset}, index:2 {Digest("m2.pkg")}", Report($"{bundle.Name}"));
        Assert.Equal($"12 meta:{meta} noinpkg", Report("12"));
        Assert.Equal($"x meta:{meta} formaterror", Report("x"));
    }

    [Fact]
    public void Settings_of_the_build_are_read_by_name()
    {
        var config = PlatformConfig.Parse("""{ "Version": { "Major": 1, "Minor": 2, "Patch": 3, "BuildNumber": 4 }, "PkgMode": true, "Nimbra": { "PorpexChannel": 7 } }""");
        // BuildNumber stays out of AppVersion, and settings that name no environment mean Product.
        Assert.Equal(("1.2.3", true, 7u), (config.AppVersion, config.PkgMode, config.Nimbra.PorpexChannel));
        Assert.Equal(GameContext.GameEnvironment.Product, config.Environment);
    }
}

/*
 * Damages packed content on disk and checks how far the harm reaches. Two tests rewrite a package
 * through PackedContent.Replace and then call Check, which starts a game and loads one text from
 * each of two bundles. The catalog test needs no game and hands shortened bytes straight to the
 * reader.
 */
using DAraz;
using VeltEngine;
using VeltEngine.Files;
using ZResource;

namespace Data.Tests;

/// <summary>Whoever asks for what is damaged gets nothing; all else goes on.</summary>
[Collection(nameof(TableFiles))]
public sealed class DamagedContentTests : IDisposable
{
    readonly PackedContent content = new(("assets/a/first.txt", new byte[5000]), ("assets/b/second.txt", new byte[5000]));
    /// <summary>
    /// Stays null until Check starts it, since the packages have to be damaged before the loader
    /// reads them.
    /// </summary>
    RunningLoader? game;

    public void Dispose()
    {
        game?.Dispose();
        content.Dispose();
    }

    void Check(bool first, bool second, string error)
    {
        var errors = LoggedErrors.During(() =>
        {
            game = new(isDownloaded: true);
            Assert.True(game.Loader.IsInitialized);
            Assert.Equal(first, Load("a/first"));
            Assert.Equal(second, Load("b/second"));
            game.Pass(1);
        });
        // Single with a value tolerates other messages, so the next line adds that no message was
        // logged twice.
        Assert.Single(errors, error);
        Assert.Equal(errors.Distinct(), errors);
    }

    bool Load(string address) => game!.Finish(game.Loader.LoadAssetAsync<LoadedText>(address, ZCancelSource.NeverCancelToken));

    [Fact]
    public void A_bundle_that_no_package_holds()
    {
        var (index, missing) = (PackedContent.Index, NameHash.Of("a"));
        using var file = new MemoryStream();
        new PackageIndex { Stamp = index.Stamp, Digests = index.Digests, Data = index.Data, Bundles = [.. index.Bundles.Where(bundle => bundle.Name != missing)] }.Write(file);
        PackedContent.Replace("meta.pkg", _ => file.ToArray());
        Check(false, true, $"[Bundle] 没有找到ab {missing}");
    }

    [Fact]
    public void A_package_cut_short()
    {
        var last = PackedContent.Index.Bundles.MaxBy(bundle => bundle.Offset);
        // The bundle with the highest offset keeps 10 bytes, while the ones before it stay whole.
        // Which text fails therefore depends on the order in the package.
        PackedContent.Replace("m2.pkg", bytes => bytes[..(last.Offset + 10)]);
        Check(last.Name != NameHash.Of("a"), last.Name != NameHash.Of("b"), "[PKG] native init failed...");
    }

    [Theory]
    [InlineData(4)]
    [InlineData(3)]
    public void A_catalog_cut_short_stops_the_start(int part)
    {
        var catalog = PackedContent.Index.Data.Single(file => file.Name == NameHash.Of("catalog.db"));
        // A quarter or a third of the catalog, so the reader runs out of bytes at two different
        // places.
        var bytes = File.ReadAllBytes(PackedContent.Resources + "m0.pkg").AsSpan(catalog.Offset, catalog.Length / part).ToArray();
        Assert.Throws<InvalidDataException>(() => new ContentCatalogData().DeSerialize(new MemoryStream(bytes)));
    }
}

/*
 * Packs pictures into shared textures and builds the textures, a sprite for each picture and the
 * atlas that lists the sprites. Assets must tell the number of pages before anything is built, so
 * PageCount asks the last build and packs only if that has no answer. Pack does its work once and
 * leaves its result in pages and places, which Build reads. The list of pictures must not be
 * empty, as the first one gives the source its file.
 */
using MemoryPack;
using VeltContent.Bundles;
using VeltContent.Images;
using VeltContent.Packages;
using VeltContent.Store;
using VeltEngine;

namespace VeltContent.Sources;

/// <summary>All pictures that name one atlas: it, its textures, and a sprite for each picture under the picture's own address.</summary>
/// <param name="last">Knows how many textures the same pictures took.</param>
sealed class AtlasSource(string address, IReadOnlyList<(string File, string Address, TextureSettings Settings)> pictures, LastBuild last, ContentStore store)
    : ContentSource(pictures[0].File, address)
{
    const int SmallestSize = 64, LargestSize = 2048;

    /// <summary>
    /// Decoded on first use only. Tall pictures come first, which helps to fill the pages, and the
    /// address settles ties, so that equal input gives an equal layout.
    /// </summary>
    readonly Lazy<(string File, string Address, TextureSettings Settings, Picture Picture)[]> read = new(() =>
        [.. pictures.Select(p => (p.File, p.Address, p.Settings, Picture.Read(p.File))).OrderByDescending(p => p.Item4.Height).ThenBy(p => p.Address, StringComparer.Ordinal)]);

    List<AtlasPage>? pages;
    readonly Dictionary<string, (int Page, int X, int Y)> places = [];

    public IEnumerable<(string Address, string Name)> Sprites => pictures.Select(p => (p.Address, NameOf(p.Address)));

    public override string Folder => Address;

    public override IEnumerable<(string, AssetKind)> Assets =>
    [
        (Address, AssetKind.SpriteAtlas),
        .. Enumerable.Range(0, PageCount).Select(page => (PageAddress(page), AssetKind.Texture)),
        .. pictures.Select(p => (p.Address, AssetKind.Sprite)),
    ];

    /// <summary>
    /// The key holds each address and the hash of its file, so a changed, added or renamed picture
    /// leads to a new count.
    /// </summary>
    int PageCount => last.Keep($"pages {string.Join(' ', pictures.Select(p => $"{p.Address} {store.HashOf(p.File)}"))}", () => [(byte)Pack().Count])[0];

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        // Notes the files of all pictures, not just the first, so that a change in any of them is
        // seen.
        foreach (var file in pictures.SelectMany(p => TextureSettings.FilesOf(p.File).Prepend(p.File)))
            build.Use(file);
        // Pack has to run before pages and places are read below. The references exist because
        // Assets announced the same page addresses.
        var textures = Pack().Select((_, page) => build.Reference(PageAddress(page), AssetKind.Texture)!.Value).ToArray();
        // A page has one set of settings, that of the tallest picture.
        for (var page = 0; page < textures.Length; page++)
            yield return new(PageAddress(page), AssetKind.Texture, read.Value[0].Settings.MakeData(pages![page].Picture).Write());
        var sprites = new List<SpriteData>();
        foreach (var (_, picture, settings, texels) in read.Value)
        {
            var (page, x, y) = places[picture];
            var sprite = ImageSource.MakeSprite(settings, texels, textures[page], NameOf(picture), x, y);
            sprites.Add(sprite);
            yield return new(picture, AssetKind.Sprite, MemoryPackSerializer.Serialize(sprite), textures[page]);
        }
        yield return new(Address, AssetKind.SpriteAtlas, MemoryPackSerializer.Serialize(sprites.ToArray()), textures);
    }

    /// <summary>
    /// The first page shares the atlas's address, told apart by its kind; the second is
    /// "address:1".
    /// </summary>
    string PageAddress(int page) => page == 0 ? Address : $"{Address}:{page}";

    string NameOf(string picture)
    {
        var name = Path.GetFileName(picture);
        return System.Text.Encoding.UTF8.GetByteCount(name) <= Catalog.LongestSpriteName
            ? name
            : throw Error($"the sprite name {name} has more than {Catalog.LongestSpriteName} bytes");
    }

    /// <summary>The smallest single page that takes all, else pages of the largest size.</summary>
    List<AtlasPage> Pack()
    {
        if (pages != null)
            return pages;
        // Tries 64, 128 and so on up to 1024. A failed try leaves entries in places, but the next
        // one sets them anew for every picture.
        for (var size = SmallestSize; size < LargestSize; size *= 2)
        {
            var page = new AtlasPage(size);
            if (Array.TrueForAll(read.Value, p => Place(page, 0, p.Address, p.Picture)))
                return pages = [page];
        }
        pages = [new(LargestSize)];
        // Only the newest page is tried, and earlier ones are not gone back to. A picture that
        // does not fit an empty page can never fit, hence the exception.
        foreach (var p in read.Value)
            if (!Place(pages[^1], pages.Count - 1, p.Address, p.Picture))
            {
                pages.Add(new(LargestSize));
                if (!Place(pages[^1], pages.Count - 1, p.Address, p.Picture))
                    throw new ContentException(p.File, $"the picture is too large for an atlas of {LargestSize} texels");
            }
        return pages;
    }

    bool Place(AtlasPage page, int number, string picture, Picture texels)
    {
        if (!page.TryAdd(texels, out var x, out var y))
            return false;
        places[picture] = (number, x, y);
        return true;
    }
}

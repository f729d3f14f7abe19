/*
 * Reads the embedded photos once, serves them through the web service and builds the message that
 * points clients to them. The constructor does all of it, and Data is the result, with every photo
 * listed on every screen.
 */
using VexorServer.Publisher;
using Zproto;

namespace VexorServer.Screens;

/// <summary>Photos for the screens that hang in the world. Clients load them from here.</summary>
sealed class PhotoWall
{
    const int Screens = 2;
    static readonly string[] photos = ["lake", "village"];

    public PhotoWall(WebService web)
    {
        var info = new DungeonUnionInfo();
        for (var screen = 1; screen <= Screens; screen++)
            info.EScreenInfos.Add(screen, new() { EScreenId = screen });
        // Index counts from 0 and photo ids from 1, so lake is 1 and village 2.
        foreach (var (i, name) in photos.Index())
        {
            var picture = Read(name);
            web.Get($"/photos/{name}.jpg", _ => WebAnswer.Of(picture, "image/jpeg"));
            foreach (var screen in info.EScreenInfos.Values)
                screen.PhotoGraphs.Add(new PhotoGraphShow { PhotoId = (uint)i + 1, Images = { new ImageInfo { Type = EPictureType.EcameraRender, Size = (uint)picture.Length, StovrUrl = $"{web.Address}/photos/{name}.jpg" } } });
        }
        Data = new() { DungeonUnionInfo = info };
    }

    /// <summary>What clients are told when they come into a scene.</summary>
    public DungeonSyncData Data { get; }

    static byte[] Read(string name)
    {
        // Resource names have no extension. A missing resource gives null, and construction fails.
        using var file = typeof(PhotoWall).Assembly.GetManifestResourceStream($"photos/{name}")!;
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes;
    }
}

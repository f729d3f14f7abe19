using VeltContent.Bundles;
using VeltEngine;

namespace VeltContent.Sources;

/// <summary>One file of the content tree and the assets that come out of it.</summary>
abstract class ContentSource(string file, string address)
{
    /// <summary>Path of the file, for messages.</summary>
    public string File => file;

    /// <summary>Path below the content root without suffix.</summary>
    public string Address => address;

    public virtual string Folder => Path.GetDirectoryName(address)!.Replace('\\', '/');

    /// <summary>Known before anything is built, so that files may refer to each other in any order.</summary>
    public abstract IEnumerable<(string Address, AssetKind Kind)> Assets { get; }

    /// <summary>The clips among them.</summary>
    public virtual IEnumerable<(string Address, float Length, bool IsLooping)> Clips => [];

    public virtual IEnumerable<(string Address, ClipData Data)> ReadClips(SourceView build) => [];

    /// <summary>The numbers of a track while nothing moves its bone; null where the file doesn't know the bone.</summary>
    public virtual Vector3? RestOf(ClipTrack track) => null;

    public abstract IEnumerable<BuiltAsset> Build(SourceView build);

    /// <summary>All that its assets are made from, files by their hashes. Null: it is quick, or looks at others in many ways, and is always built.</summary>
    public virtual string? OriginIn(SourceView build) => null;

    protected ContentException Error(string message) => new(file, message);
}

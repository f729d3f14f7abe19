namespace VeltEngine;

/// <summary>
/// A decoded asset before its engine object exists. Assets may refer to each other in a circle: first all objects of a load are
/// created, then each is filled.
/// </summary>
abstract class PreparedAsset
{
    /// <summary>What the object refers to; loaded along with it.</summary>
    public AssetKey[] References { get; protected init; } = [];

    public abstract VeltObject Create();

    /// <param name="references">The objects for <see cref="References"/>, null where one is missing.</param>
    public virtual void Fill(VeltObject created, VeltObject?[] references) { }
}

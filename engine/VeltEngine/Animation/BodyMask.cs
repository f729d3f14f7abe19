namespace VeltEngine;

/// <summary>Lets a layer move the named bones only. An empty list lets it move all.</summary>
public sealed class BodyMask : DataAsset
{
    public List<string> Bones = [];
}

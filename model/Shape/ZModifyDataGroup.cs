namespace Orvex.ZGame;

/// <summary>A slider from -1 to 1 and the bones that it grows and shrinks.</summary>
[Serializable]
public sealed class ZModifyDataGroup
{
    public EAttrModelType Attribute;

    /// <summary>By how much, at its end.</summary>
    public float Width;
    public List<ZModifyBone> Bones = [];
}

[Serializable]
public sealed class ZModifyBone
{
    public string Name = "";

    /// <summary>The share of each axis.</summary>
    public Vector3 Section;
}

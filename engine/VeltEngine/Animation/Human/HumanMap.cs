namespace VeltEngine;

/// <summary>Which bones of a skeleton are those of a human body, by their names.</summary>
public sealed class HumanMap : DataAsset
{
    public Dictionary<HumanBone, string> Bones = [];
}

using VeltEngine;

namespace Magic;

/// <summary>What is written beside a mark in a preview.</summary>
public sealed class PreviewSphereLabel : VeltBehaviour
{
    public string labelText = "实体子弹位置";
}

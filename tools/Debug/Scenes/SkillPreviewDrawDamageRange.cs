/*
 * Holds the values that describe a range, such as its case, offset, size, angle and colour, and
 * contains no drawing of its own. The defaults give a green range of radius 1 and angle 30.
 */
using VeltEngine;

namespace Orvex.Development;

/// <summary>What a preview of a skill's reach would look like.</summary>
public sealed class SkillPreviewDrawDamageRange : VeltBehaviour
{
    public int rangeCaseType { get; set; } = 8;
    public Vector3 offset { get; set; }
    public Vector2 heightRange { get; set; } = new(0, 1);
    public float radius { get; set; } = 1;
    public float length { get; set; } = 1;
    public float width { get; set; } = 1;
    public float angle { get; set; } = 30;
    public float rotate { get; set; }
    public Color color { get; set; } = new(0, 1, 0);
    public bool beginDraw { get; set; }
}

/*
 * Builds the sprite as a fan of segements_ triangles around a middle vertex, with the rim clamped
 * to the rectangle, and tests hits against the same radius around the same local origin.
 */
using Orvex.Utility;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>A round picture, flattened where its rectangle is narrower. Only the circle takes hits.</summary>
public sealed class ZCircleImage : ZImage
{
    public new const string DEFAULT_NAME = "ZCircleImage";
    public new const string SHORT_NAME = "CircleImg";

    [SerializeField] int segements_ = 50;

    public override string DefaultName => DEFAULT_NAME;
    public override string ShortName => SHORT_NAME;

    /// <summary>
    /// Half of the longer side: 50 for a rectangle of 100 by 60.
    /// </summary>
    float Radius => Math.Max(RectTransform.Rect.Width, RectTransform.Rect.Height) / 2;

    /// <summary>How far a skill has cooled down, for all graphics that share the material.</summary>
    public void SetCircleImageProgress(float x)
    {
        if (material.Has(ZShaderParam.Skill_CD))
            material.SetFloat(ZShaderParam.Skill_CD, x);
    }

    public override bool IsRaycastLocationValid(Vector2 screen, Camera? cam)
    {
        RectUtility.ScreenToLocal(RectTransform, screen, cam, out var local);
        return local.Length <= Radius;
    }

    protected override void OnPopulateMesh(UIMesh m)
    {
        var (size, radius) = (RectTransform.Rect.Size, Radius);
        var half = size / 2;
        var uv = OverrideSprite is { } sprite ? SpriteUtility.OuterUv(sprite) : default;
        // UV per unit of length, so a clamped rim point still gets the part of the sprite that
        // belongs to its place. With U from 0 to 0.5 over a width of 100 it is 0.005, and x = -50
        // leads to 0.25 - 0.25 = 0.
        var (middle, uvPerUnit) = (new Vector2(uv.X + uv.Z, uv.Y + uv.W) / 2, new Vector2((uv.Z - uv.X) / size.X, (uv.W - uv.Y) / size.Y));
        for (var i = 0; i < segements_; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau / segements_ * i);
            // Starts at the top. In 100 by 60 the point (0, 50) is clamped to (0, 30), which makes
            // the flat edge.
            var at = new Vector2(Math.Clamp(sin * radius, -half.X, half.X), Math.Clamp(cos * radius, -half.Y, half.Y));
            m.AddVertex(at, middle + uvPerUnit * at, color);
        }
        // Added after the rim, so its index is segements_, which the triangles below count on.
        m.AddVertex(default, middle, color);
        // The remainder closes the ring: with 50 segments the last triangle joins 49, 0 and 50.
        for (var i = 0; i < segements_; i++)
            m.AddTriangle(i, (i + 1) % segements_, segements_);
    }
}

namespace VeltEngine;

/// <summary>Writes a band of quads from point to point. Its picture runs from 0 at the start to 1 at the end.</summary>
ref struct Ribbon(Span<EffectVertex> into, EffectView view)
{
    readonly Span<EffectVertex> into = into;
    readonly EffectView view = view;
    Vector3 left, right;
    Color32 color;
    float along;
    bool hasStart;

    public int Quads { get; private set; }

    /// <param name="way">Towards the next point.</param>
    /// <param name="across">Half of the width, or zero for a band that faces the camera.</param>
    public void Add(Vector3 point, Vector3 way, Vector3 across, float width, Color32 tint, float at)
    {
        var side = across.SquaredLength > 0 ? across : Vector3.Cross(way, view.Towards(point)).Normalized * (width * 0.5f);
        var (newLeft, newRight) = (point - side, point + side);
        if (hasStart)
        {
            var quad = into.Slice(Quads++ * 4, 4);
            quad[0] = new EffectVertex { Position = left, Color = color, Uv = new Vector2(along, 0) };
            quad[1] = new EffectVertex { Position = right, Color = color, Uv = new Vector2(along, 1) };
            quad[2] = new EffectVertex { Position = newRight, Color = tint, Uv = new Vector2(at, 1) };
            quad[3] = new EffectVertex { Position = newLeft, Color = tint, Uv = new Vector2(at, 0) };
        }
        (left, right, color, along, hasStart) = (newLeft, newRight, tint, at, true);
    }
}

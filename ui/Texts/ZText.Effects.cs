/*
 * Adds the text's effect while its mesh is built. OnPopulateMesh lets the base class make the
 * letters, then draws emoji, writes outline data into the vertices or doubles them for a shade.
 * Custom rich text comes first, so such a text gets neither outline nor shade. The effect's
 * setters go through Change, which marks the vertices dirty so that a new value reaches the mesh.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

// An outline is drawn by the text's material, a shade is a second copy of all letters.
partial class ZText
{
    /// <summary>How far a shade of width 1 falls.</summary>
    const float ShadeDistance = 4;

    [SerializeField] ETextEffect textEffect_;
    [SerializeField] Color effectColor_ = Color.Black;
    [SerializeField] float effectWidth_;
    [SerializeField] float effectDirection_ = -45;

    public ETextEffect TextEffect { get => textEffect_; set => Change(ref textEffect_, value); }
    public Color EffectColor { get => effectColor_; set => Change(ref effectColor_, value); }
    public float EffectWidth { get => effectWidth_; set => Change(ref effectWidth_, value); }

    /// <summary>Degrees from the right, counted to the left.</summary>
    public float EffectDirection { get => effectDirection_; set => Change(ref effectDirection_, value); }

    protected override void OnPopulateMesh(UIMesh m)
    {
        base.OnPopulateMesh(m);
        if (isUseCustomRichText_)
            DrawEmoji(m);
        else if (textEffect_ == ETextEffect.Outline)
            Outline(m);
        else if (textEffect_ == ETextEffect.Underlay)
            AddShade(m);
        // Set anew with each mesh, so a value given from elsewhere lasts only until the next one.
        RaycastTarget = isUseCustomRichText_ && TextInfo.LinkCount > 0;
    }

    void Outline(UIMesh m)
    {
        for (var i = 0; i < m.Count; i++)
        {
            // Positions stay; width and colour travel in the texture coordinates. DrawEmoji uses
            // Uv0.Z too, so the two can't share a mesh.
            m.Get(i, out var vertex);
            (vertex.Uv0.Z, vertex.Uv1) = (effectWidth_, new(effectColor_.R, effectColor_.G, effectColor_.B, effectColor_.A));
            m.Set(i, vertex);
        }
    }

    /// <summary>The letters there become the shade, since what comes later lies above.</summary>
    void AddShade(UIMesh m)
    {
        var (sin, cos) = MathF.SinCos(effectDirection_ * MathF.PI / 180);
        // Width 1 at -45 degrees gives about (2.83, -2.83), to the right and down.
        var away = new Vector3(cos, sin) * effectWidth_ * ShadeDistance;
        // Taken before the loop, which makes the mesh grow and would otherwise chase its own
        // copies.
        var count = m.Count;
        for (var i = 0; i < count; i++)
        {
            m.Get(i, out var vertex);
            m.AddVertex(vertex);
            // Four vertices make a letter. With 8 vertices, i = 3 adds the triangles 8, 9, 10 and
            // 10, 11, 8 over the first four copies.
            if (i % 4 == 3)
            {
                m.AddTriangle(count + i - 3, count + i - 2, count + i - 1);
                m.AddTriangle(count + i - 1, count + i, count + i - 3);
            }
            vertex.Color = effectColor_;
            vertex.Position += away;
            m.Set(i, vertex);
        }
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        SetVerticesDirty();
    }
}

/*
 * A colour setting that blends linearly; Hdr and Alpha are carried along without changing the
 * value.
 */
namespace VeltEngine;

public class ColorParameter(Color v, bool hdr = false, bool alpha = true, bool overridden = false) : VolumeParameter<Color>(v, overridden)
{
    public bool Hdr => hdr;
    public bool Alpha => alpha;
    public override void Blend(Color from, Color to, float t) => Value = Color.Lerp(from, to, t);
}

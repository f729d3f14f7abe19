/*
 * Checks keyframe curves and colour gradients by value, by how an added key is fitted in, and by
 * their stored bytes. Key builds keys for the hand-made curves, and Values feeds one theory with a
 * curve, a time and the value expected there.
 */
using MemoryPack;

namespace VeltEngine.Tests;

public class CurveTests
{
    static Keyframe Key(float time, float value, float slope = 0, CurveWeights weighted = 0, float weight = 0) =>
        new() { Time = time, Value = value, InTangent = slope, OutTangent = slope, Weighted = weighted, InWeight = weight, OutWeight = weight };

    /// <summary>
    /// Between two flat keys from 0 to 1 the value at t is 3t² - 2t³, so 0.25 gives 0.15625. Loop
    /// brings 5.25 to that same 0.25, and so does PingPong with -1.75, while Once holds the first
    /// key. An infinite slope keeps the value 1 up to the next key.
    /// </summary>
    public static TheoryData<KeyframeCurve, float, float> Values => new()
    {
        { new KeyframeCurve(), 3, 0 },
        { new KeyframeCurve(Key(1, 7)), 3, 7 },
        { KeyframeCurve.Linear(0, 0, 2, 4), 0.5f, 1 },
        { KeyframeCurve.Linear(0, 0, 2, 4), 9, 4 },
        { KeyframeCurve.EaseInOut(0, 0, 1, 1), 0.25f, 0.15625f },
        { KeyframeCurve.EaseInOut(0, 0, 1, 1), float.NaN, 0 },
        { new KeyframeCurve(Key(0, 1, float.PositiveInfinity), Key(1, 2)), 0.9f, 1 },
        { new KeyframeCurve(Key(1, 1), Key(0, 0)), 0, 0 },                                                          // sorted by time
        { new KeyframeCurve(Key(0, 0), Key(1, 1)) { PostWrapMode = CurveWrap.Loop }, 5.25f, 0.15625f },
        { new KeyframeCurve(Key(0, 0), Key(1, 1)) { PreWrapMode = CurveWrap.PingPong }, -1.75f, 0.15625f },
        { new KeyframeCurve(Key(0, 0), Key(1, 1)) { PreWrapMode = CurveWrap.Once }, -1.75f, 0 },
        { new KeyframeCurve(Key(0, 0, 1, CurveWeights.Both, 1 / 3f), Key(1, 0, 1, CurveWeights.Both, 1 / 3f)), 0.25f, 0.09375f },   // as without weights
        { new KeyframeCurve(Key(0, 0, 0, CurveWeights.Both, 0), Key(1, 1, 0, CurveWeights.Both, 0)), 0.25f, 0.25f },            // no handles: a line
        { new KeyframeCurve(Key(0, 0, 0, CurveWeights.Both, 1), Key(1, 1, 0, CurveWeights.Both, 1)), 0.5f, 0.5f },
    };

    [Theory, MemberData(nameof(Values))]
    public void Curve_gives_its_value_at_any_time(KeyframeCurve curve, float time, float expected) =>
        Assert.Equal(expected, curve.Evaluate(time), 4);

    [Fact]
    public void Added_key_follows_its_neighbours()
    {
        var curve = KeyframeCurve.Linear(0, 0, 2, 0);
        Assert.Equal(1, curve.AddKey(1, 1));
        // A time that is already taken is refused with -1, so the key added after this one lands
        // at index 3.
        Assert.Equal(-1, curve.AddKey(1, 5));
        Assert.Equal(0, curve[1].OutTangent);
        Assert.Equal(3, curve.AddKey(3, 2));
        // An end key has one neighbour: from (2, 0) to (3, 2) the slope is 2.
        Assert.Equal(2, curve[3].InTangent);
    }

    [Fact]
    public void Curve_is_stored_as_its_wrap_modes_and_keys()
    {
        var bytes = MemoryPackSerializer.Serialize(new KeyframeCurve(Key(0, 1), Key(2, 3)) { PostWrapMode = CurveWrap.Loop });
        // The total is a member count byte, two wrap modes, a key count and 28 bytes for each key:
        // 69.
        Assert.Equal(1 + 4 + 4 + 4 + 2 * 28, bytes.Length);
        Assert.Equal([3, 8, 0, 0, 0, 2, 0, 0, 0, 2, 0, 0, 0], bytes[..13]);
        var read = MemoryPackSerializer.Deserialize<KeyframeCurve>(bytes)!;
        Assert.Equal((CurveWrap.ClampForever, CurveWrap.Loop, 2, 3f), (read.PreWrapMode, read.PostWrapMode, read.Length, read[1].Value));

        bytes = MemoryPackSerializer.Serialize(new ColorGradient { ColorKeys = [new() { Color = Color.White, Time = 1 }], AlphaKeys = [new() { Alpha = 1 }], Mode = GradientMode.Fixed });
        Assert.Equal([3, 1, 0, 0, 0], bytes[..5]);
        // A colour key takes 20 bytes, four for each channel and four for its time; an alpha key
        // takes 8.
        Assert.Equal(1 + 4 + 20 + 4 + 8 + 4, bytes.Length);
    }

    /// <summary>
    /// Blend at 0.25 is halfway between the colour keys at 0 and 0.5, but only a quarter along the
    /// alpha keys at 0 and 1. Fixed takes the next key, and a time past the end takes the last.
    /// </summary>
    [Theory]
    [InlineData(GradientMode.Blend, 0.25f, 0.5f, 0.5f, 0.75f)]
    [InlineData(GradientMode.Fixed, 0.25f, 0, 1, 0)]
    [InlineData(GradientMode.Blend, 2, 0, 1, 0)]
    [InlineData(GradientMode.Perceptual, 0, 1, 0, 1)]
    public void Gradient_gives_its_colour_at_any_time(GradientMode mode, float time, float red, float green, float alpha)
    {
        var gradient = new ColorGradient
        {
            ColorKeys = [new() { Color = new(1, 0, 0) }, new() { Color = new(0, 1, 0), Time = 0.5f }],
            AlphaKeys = [new() { Alpha = 1 }, new() { Alpha = 0, Time = 1 }],
            Mode = mode,
        };
        var color = gradient.Evaluate(time);
        Assert.Equal([red, green, alpha], [MathF.Round(color.R, 3), MathF.Round(color.G, 3), MathF.Round(color.A, 3)]);
    }
}

/*
 * Nails down the edges of the math helpers: tolerances, angles, bit fields, curves, colours, boxes
 * and graph groups. Most cases sit right on a limit or feed in zero, NaN or infinity, since
 * callers depend on what comes back there. The tests share no state; lists rented from the pool
 * are given back at the end.
 */
using DAraz.Pool.Collections;
using Orvex.Utility;
using Orvex.Utility.MathExt;
using VeltEngine;
using static Orvex.Utility.ZMathExtension;

namespace Core.Tests;

public class MathExtensionTests
{
    static void Near(Vector3 expected, Vector3 actual) => Assert.True((expected - actual).Length < 1e-3f, $"{actual} instead of {expected}");

    [Fact]
    public void Tolerances_exclude_their_own_size()
    {
        // Comparisons are strict, so a difference equal to the tolerance already counts as
        // different.
        Assert.False(FloatEquals(0, 1e-6f));
        Assert.True(V3Equal(default, new(0.0000999f, 0)));
        Assert.False(V3Equal(default, new(0.0001f, 0)));
        Assert.True(V3IsDefault(new(0.000001f, 0)));
        Assert.False(V3IsDefault(new(float.NaN, 0)));
        // One NaN component does not make a vector default, but a vector without any finite
        // component is treated as one.
        Assert.True(V3IsDefault(new(float.NaN, float.PositiveInfinity, float.NegativeInfinity)));
        Assert.False(QuaternionEqual(Quaternion.Euler(359.8f, 0, 0), Quaternion.Euler(0.1f, 0, 0)));
    }

    [Fact]
    public void Scalars()
    {
        Assert.Equal((270, 0, 0.5f), (NormalizeAngle(-90), NormalizeAngle(360), NormalizeAngle(720.5f)));
        // Dividing by zero gives back the dividend, while a tiny divisor is still divided by.
        Assert.Equal((5, 1000000), (Divide(5, 0), Divide(1, 0.000001f)));
        Assert.Equal((0, 2, 0), (ClampSign(-2, 5), ClampSign(2, 5), ClampSign(2, 0)));
        // Both ends of the interval belong to it: 10 maps to 200, and 11 lies outside and gives
        // the fallback -1.
        Assert.Equal((150, 200, -1), (MappingInterval(5, 0, 10, 100, 200, -1), MappingInterval(10, 0, 10, 100, 200, -1), MappingInterval(11, 0, 10, 100, 200, -1)));
        // With true the heights are ignored, leaving (1, 0, 0) and (0, 0, 1) at a right angle.
        Assert.Equal(90, V3Angle(new(1, 5, 0), new(0, -3, 1), true));
        Assert.Equal(0, V3Angle(default, Vector3.Right, false));
    }

    [Theory]
    [InlineData(1, 1, 0, 0.7071f, 0, 0.7071f)]
    [InlineData(-1, 1, 0, -0.7071f, 0, 0.7071f)]
    [InlineData(0, -1, 0, 0, 0, -1)]
    [InlineData(0, 0, 30, 0, 0.5f, 0.866f)]     // a positive angle looks up
    public void A_stick_points_along_the_view(float x, float z, float angle, float resultX, float resultY, float resultZ) =>
        Near(new(resultX, resultY, resultZ), GetVectorByWeightXz(Vector3.Forward, x, z, angle));

    [Fact]
    public void No_look_along_an_invalid_direction()
    {
        var other = Quaternion.Euler(0, 45, 0);
        Assert.Equal(Quaternion.Identity, LookRotation(Vector3.Zero));
        Assert.Equal(other, LookRotation(new(float.NaN, 0), other));
    }

    [Theory]
    [InlineData(0, 90, 30, 30)]
    [InlineData(0, 20, 30, 20)]
    [InlineData(0, 0, -10, -10)]      // a negative step never stands still
    [InlineData(0, -5, -10, -5)]
    [InlineData(0, 90, -10, -10)]     // and takes the long way round
    public void A_turn_goes_one_step(float from, float to, float step, float expected)
    {
        // A positive step stops at the target, as with 20 of 30 degrees. The row to -5 with a step
        // of -10 also ends on its target after five degrees.
        var turned = RotateTowards(Quaternion.Euler(0, from, 0), Quaternion.Euler(0, to, 0), step);
        Assert.True(Quaternion.Angle(Quaternion.Euler(0, expected, 0), turned) < 0.01f, turned.EulerAngles.ToString());
    }

    [Fact]
    public void Bits_are_numbered_modulo_64()
    {
        // The int -1 is widened with its sign, so bit 40 is set as well, and bit 64 wraps round to
        // bit 0.
        Assert.True(IsBitSet(-1, 40));
        Assert.True(IsBitSet(1L, 64));
        Assert.True(IsBitSet(4, DayOfWeek.Tuesday));
        var mask = 0;
        // Bit 40 does not fit into an int and is dropped. A plain int shift would wrap to bit 8
        // and change the mask.
        SetBit(ref mask, 40, true);
        Assert.Equal(0, mask);
        SetBit(ref mask, DayOfWeek.Tuesday, true);
        Assert.Equal(4, mask);
    }

    [Theory]
    [InlineData(16, 0xFL, 0L)]
    [InlineData(17, 0L, unchecked((long)0xF000_0000_0000_0000))]
    public void A_list_of_fields_grows_to_the_field(int n, long first, long second)
    {
        var list = ZList<long>.Rent();
        // Fields count from 1 and run from the top of each long downwards, 16 to a long. Field 16
        // is thus the lowest four bits of the first, and field 17 the highest four of the second.
        // 0x1F is cut to 0xF.
        UpdateFourBitsFromLongList(list, n, 0x1F);
        Assert.Equal([first, second], list);
        Assert.Equal(0xF, ExtractNthFourBitsFromLongList(list, n));
        Assert.Equal(0, ExtractNthFourBitsFromLongList(list, 33));
        // Reading past the end gives 0 and a field update grows the list, but this call throws on
        // a list of two.
        Assert.Throws<IndexOutOfRangeException>(() => UpdateBitData(list, 1, (2, 0)));
        ZList<long>.Return(ref list!);
    }

    [Theory]
    [InlineData(2, 3)]
    [InlineData(50, 51)]
    [InlineData(0, 2)]
    [InlineData(float.NaN, 2)]
    [InlineData(float.PositiveInfinity, 2)]
    public void A_curve_has_one_point_more_than_pieces(float pieces, int points)
    {
        var list = ZList<Vector3>.Rent();
        // Zero, NaN and infinity fall back to a single piece, which leaves the two end points.
        // With two pieces the middle is a quarter of each end plus half the control point: (1,
        // 0.5).
        GetBezierCurvePoints(list, default, new(1, 1), new(2, 0), pieces);
        Assert.Equal(points, list.Count);
        if (pieces == 2)
            Near(new(1, 0.5f), list[1]);
        ZList<Vector3>.Return(ref list!);
    }

    [Theory]
    [InlineData(2, 1, 0, 1.417f, 191, 96, 0)]
    [InlineData(0.5f, 0.25f, 0, 0, 128, 64, 0)]
    [InlineData(0, 0, 0, 0, 0, 0, 0)]
    public void A_bright_colour_is_split(float r, float g, float b, float stops, byte red, byte green, byte blue)
    {
        // The colour times 2 to the power of the stops gives the input back: 191 / 255 * 2^1.417
        // is about 2. Components of at most 1 keep their values and have zero stops.
        new Color(r, g, b).DecomposeHdrColor(out var color, out var intensity);
        Assert.Equal(new Color32(red, green, blue, 255), color);
        Assert.Equal(stops, intensity, 0.001f);
    }

    [Fact]
    public void Boxes_compare_along_every_axis()
    {
        var box = new Bounds { Center = new(1, 2, 3), Extents = Vector3.One };
        var flat = box with { Extents = new(1, 0.5f, 1) };
        Assert.True(box.Contains(box) && box.Contains(flat) && !flat.Contains(box));
        // LessSize wants every axis strictly smaller, so flat, which is smaller in height alone,
        // does not qualify.
        Assert.True(!box.LessSize(box) && box.LessOrEqualSize(box) && !flat.LessSize(box) && !box.LessOrEqualSize(flat));
        // The seventh float makes no full vector and is left out; fewer than three floats give
        // null.
        Assert.Equal(2, new float[7].FromFloat3Array()!.Length);
        Assert.Null(new float[2].FromFloat3Array());
    }

    [Theory]
    [InlineData("1-2 3-4 2-5", "1,2,5 3,4")]
    [InlineData("5-6 1-5", "5,6,1")]
    [InlineData("7-7", "7")]
    public void A_graph_falls_apart_into_groups(string edges, string groups)
    {
        var graph = new Graph();
        foreach (var edge in edges.Split(' '))
            graph.AddEdge(edge[0] - '0', edge[2] - '0');
        // Groups and their members come in the order in which they are reached from the edges, and
        // a node joined to itself appears once.
        Assert.Equal(groups, string.Join(' ', graph.FindDisjointSubgraphs().Select(group => string.Join(',', group))));
    }

    [Fact]
    public void A_long_chain_is_one_group()
    {
        var graph = new Graph();
        for (var i = 0; i < 200_000; i++)
            graph.AddEdge(i, i + 1);
        // Recursion one call deep per node would overflow the stack on a chain of this length.
        Assert.Equal(200_001, Assert.Single(graph.FindDisjointSubgraphs()).Count);
    }
}

/*
 * Checks two ways of showing shapes: GizmosHelper draws outlines as lines, DebugObjectTool puts
 * solid things into the scene. For outlines, each step of the engine raises WorldLines.Drawing,
 * and Look copies the points so that tests can count and measure them. Both tools keep their state
 * beyond a single test, so the constructor switches the helper on and Dispose empties both and
 * switches it off.
 */
using Orvex.Utility;
using Orvex.Utility.Editor;
using VeltEngine;
using Zproto;

namespace Play.Tests.Tools;

/// <summary>Shapes that code shows, as lines and as plain things.</summary>
[Collection(nameof(RunningGame))]
public sealed class ShapeTests : IDisposable
{
    static readonly Color red = new(1, 0, 0);

    readonly GizmosHelper helper = GizmosHelper.Instance!;
    Vector3[] points = [];

    public ShapeTests()
    {
        helper.Enable = true;
        WorldLines.Drawing += Look;
    }

    public void Dispose()
    {
        WorldLines.Drawing -= Look;
        helper.ClearAll();
        helper.Enable = false;
        DebugObjectTool.ClearObjects();
        // One more step lets the removals take effect before the next test begins.
        EngineHost.Step(0.02f);
    }

    /// <summary>
    /// Each row gives the number of lines and the two corners of the space they fill. The cylinder
    /// has radius 1 and height 4; scaled by (2, 3, 1) it reaches 2 sideways, in Z as well because
    /// the larger scale counts, and 6 up and down. The mirrored box runs from its position along
    /// the right axis, so a scale of -1 puts it between -2 and 0.
    /// </summary>
    public static TheoryData<string, Action<GizmosHelper>, int, Vector3, Vector3> Outlines => new()
    {
        { "point", g => g.DrawPoint("a", new(1, 2, 3), red), 3, new(0.5f, 1.5f, 2.5f), new(1.5f, 2.5f, 3.5f) },
        { "circle without an axis", g => g.DrawCircle("a", Vector3.Zero, Vector3.Zero, red, 2), 100, new(-2, 0, -2), new(2, 0, 2) },
        { "mirrored box", g => g.DrawCube("a", Vector3.Zero, Vector3.Right, Vector3.Up, Vector3.Forward, new(2, 4, 6), new(-1, 1, 1), red), 12, new(-2, -2, -3), new(0, 2, 3) },
        { "cylinder", g => g.DrawCylinder(1, 1, 1, Vector3.Zero, Vector3.Zero, new(2, 3, 1), 1, 4, Vector3.Up, red), 204, new(-2, -6, -2), new(2, 6, 2) },
        { "capsule", g => g.DrawCapsule("a", Vector3.Zero, Vector3.Zero, new(2, 3, 1), 1, 4, ECapsuleDirection.EYAxis, red), 404, new(-2, -6, -2), new(2, 6, 2) },
        { "capsule as short as a ball", g => g.DrawCapsule("a", Vector3.Zero, Vector3.Zero, Vector3.One, 1, 1, ECapsuleDirection.EXAxis, red), 404, -Vector3.One, Vector3.One },
        { "sector", g => g.DrawSector(1, 1, 1, Vector3.Zero, Vector3.One, 2, 3, 180, Quaternion.Identity, red), 107, new(-2, 0, 0), new(2, 3, 2) },
        { "loop with a broken inside", g => g.DrawLoop("a", Vector3.Zero, Vector3.Up, red, -1, 2, 2), 204, new(-2, -1, -2), new(2, 1, 2) },
    };

    [Theory]
    [MemberData(nameof(Outlines))]
    public void Outlines_have_their_size(string what, Action<GizmosHelper> draw, int lines, Vector3 min, Vector3 max)
    {
        draw(helper);
        EngineHost.Step(0.02f);
        Assert.True(points.Length == 2 * lines, $"{what}: {points.Length / 2} lines");
        // Folding all points with Min and Max gives the corners, compared with some room because
        // circles are made of straight pieces.
        Assert.True(Vector3.Distance(points.Aggregate(Vector3.Min), min) < 0.02f && Vector3.Distance(points.Aggregate(Vector3.Max), max) < 0.02f, what);
    }

    [Fact]
    public void Shapes_stay_until_they_are_cleared()
    {
        for (var radius = 1; radius < 3; radius++)
            helper.DrawCircle("same", Vector3.Zero, radius);
        helper.DrawPoint("same", Vector3.Zero, red);
        foreach (var (owner, group) in new[] { (7, 1), (7, 2), (8, 2) })
            helper.DrawLine(owner, group, 1, Vector3.Zero, Vector3.One, red);
        // The second circle replaces the first of the same name, but the point with that name
        // stays beside it: 100 + 3 + 3 lines.
        Assert.Equal(106, Lines());
        helper.Clear(7, 2);
        Assert.Equal(105, Lines());
        // Group 0 stands for all groups of the owner, so only the line of owner 8 is left with the
        // circle and the point.
        helper.Clear(7, 0);
        Assert.Equal(104, Lines());
        helper.Enable = false;
        helper.DrawPoint("late", Vector3.Zero, red);
        Assert.Equal(0, Lines());
        helper.Enable = true;
        // The shapes from before are back, but the point drawn while the helper was off was not
        // kept.
        Assert.Equal(104, Lines());
    }

    /// <summary>
    /// The parameters mean something else for each area. With 2, 3 and 6 the cylinder has radius 2
    /// and height 6, the annulus takes 3 as its outer radius, and the cube is 3 wide, 6 high and 2
    /// deep. A point shows nothing.
    /// </summary>
    [Theory]
    [InlineData(EDamageAreaType.DamageCylinder, 4, 6, 4)]
    [InlineData(EDamageAreaType.DamageCube, 3, 6, 2)]
    [InlineData(EDamageAreaType.DamageAnnulus, 6, 6, 6)]
    [InlineData(EDamageAreaType.DamageSphere, 4, 4, 4)]
    [InlineData(EDamageAreaType.DamagePoint, 0, 0, 0)]
    public void Areas_of_hits_show_as_large_as_they_are_and_stand_on_their_place(EDamageAreaType area, float width, float height, float depth)
    {
        DebugObjectTool.AddHitBox(new(0, 10, 0), Quaternion.Identity, new() { HitArea = area, P1 = 2, P2 = 3, P3 = 6 }, "area");
        var shown = DebugObjectTool.DebugObjRoot!.GetComponentInChildren<MeshRenderer>();
        Assert.Equal(width > 0, shown != null);
        if (shown == null)
            return;
        Assert.True(Vector3.Distance(new(width, height, depth), shown.Bounds.Size) < 0.1f, $"{shown.Bounds.Size}");
        // The lowest edge lies at the height of the place, even for the sphere, so shapes stand on
        // it and are not centred there.
        Assert.Equal(10, shown.Bounds.Min.Y, 0.01f);
    }

    [Fact]
    public void Things_without_a_name_are_counted()
    {
        for (var i = 0; i < 3; i++)
            DebugObjectTool.AddCube(Vector3.Zero, Quaternion.Identity, Vector3.One, null);
        DebugObjectTool.RemoveCube("Debug_0");
        DebugObjectTool.AddCube(Vector3.Zero, Quaternion.Identity, Vector3.One, "");
        EngineHost.Step(0.02f);
        var root = DebugObjectTool.DebugObjRoot!.Transform;
        // The number is the count of things present. Once Debug_0 is gone two are left, so the
        // next one becomes a second Debug_2. An empty name is treated like null.
        Assert.Equal(["Debug_1", "Debug_2", "Debug_2"], Enumerable.Range(0, root.ChildCount).Select(i => root.GetChild(i).Scenode.Name).Order());
    }

    /// <summary>
    /// Steps first, since the points are only renewed while the engine draws.
    /// </summary>
    int Lines()
    {
        EngineHost.Step(0.02f);
        return points.Length / 2;
    }

    /// <summary>
    /// Also runs when nothing is drawn, which is how the count can fall to 0.
    /// </summary>
    void Look() => points = WorldLines.Points.ToArray();
}

/*
 * Checks the arithmetic and the bookkeeping behind levels of distant objects: face ratios, switch
 * distances, screen sizes, finished levels, and the comparison of materials and render data. Most
 * cases call static helpers with plain numbers. Only adding and removing levels needs a component
 * in a scene, which that test destroys itself.
 */
using Halvor.HLOD;
using VeltEngine;

namespace Play.Tests.Tools;

/// <summary>Levels of what stands for objects in the distance.</summary>
[Collection(nameof(RunningGame))]
public sealed class HlodTests
{
    /// <summary>
    /// Each ratio applies to the level before it. 12,000 faces become 2,400 and then 1,200; a
    /// further half would be 600, below the 1,000 asked for, so the list ends there. 1,000 faces
    /// are not reduced at all.
    /// </summary>
    [Theory]
    [InlineData(1000, new[] { 1f })]
    [InlineData(100_000, new[] { 0.2f, 0.5f, 0.5f, 0.5f, 0.5f })]
    [InlineData(12_000, new[] { 0.2f, 0.5f })]
    public void Levels_are_made_while_enough_faces_are_left(int faces, float[] expected) => Assert.Equal(expected, HLodHelper.getCommonReduceRatio(faces, 0.2f, 1000, 0.5f));

    /// <summary>
    /// Both results are half the size plus one of the limits: 50 + 80 and 200 + 150.
    /// </summary>
    [Theory]
    [InlineData(100, 130)]
    [InlineData(400, 350)]
    public void The_distance_of_the_change_stays_between_its_limits(float size, float expected) => Assert.Equal(expected, RMHLodConfig.GetHLodSwitchDist(size, 80, 150));

    [Theory]
    [InlineData(10, 60, 2000)]
    [InlineData(60, 400, 2000)]
    [InlineData(60, 400, 300)]
    [InlineData(200, 4000, 1000)]
    public void Sizes_on_the_screen_fall_and_none_comes_twice(float size, float start, float scene)
    {
        var sizes = HLodHelper.getScreenSizes(size, start, scene, 0.6f, 1)!;
        Assert.InRange(sizes.Length, 1, RMHLodConfig.MaxLodCount);
        Assert.All(sizes, s => Assert.InRange(s, 25, 1000));
        // Comparing with the distinct, sorted sizes proves in one step that they fall strictly.
        Assert.Equal(sizes.Distinct().OrderDescending(), sizes);
    }

    [Theory]
    [InlineData(RMHLODType.Contour, false, false)]
    [InlineData(RMHLODType.Contour, true, false)]
    [InlineData(RMHLODType.Farview, false, true)]
    [InlineData(RMHLODType.Inner, true, false)]
    public void Levels_lie_one_behind_the_other(RMHLODType type, bool usingScreenSize, bool isOutside)
    {
        var data = new RMHLodProxyData { hlodType = type, usingScreenSize = usingScreenSize, isOutside = isOutside, objBounds = new(Vector3.Zero, new(60, 40, 50)) };
        var parameters = HLodHelper.CalReduceParams(100_000, data, 60, 1000);
        var levels = HLodHelper.CreateLodInfos(data, 100_000, parameters, data.objBounds, new(80, 150))!;
        Assert.Equal(levels.OrderByDescending(level => level.screenHeight), levels);
        Assert.All(levels, level => Assert.InRange(level.screenHeight, 0.01f, 1));
        // Inner levels have no renderer at all, while the other types have at least one level with
        // one.
        Assert.Equal(type == RMHLODType.Inner, !levels.Any(level => level.hasRenderer));
        // Seen from outside there is a single level, with a tenth of the 100,000 faces.
        if (isOutside)
            Assert.Equal((1, 10_000), (levels.Length, levels[0].faceCount));
    }

    [Fact]
    public void Levels_can_be_added_and_taken_away()
    {
        var helper = new Scenode("group").AddComponent<HLodHelper>();
        helper.ProxyData = new() { lodInfos = [new() { screenHeight = 0.5f }, new() { screenHeight = 0.2f }] };
        // There are only levels 0 and 1, so this must change nothing and ask for no redraw.
        helper.DeleteLodAt(2);
        Assert.False(helper.NeedRefreshGUI);
        helper.AddNewLodAt(0);
        helper.AddNewLodAt(99);
        // The new heights lie midway between their neighbours: 0.75 between 1 and 0.5, 0.35
        // between 0.5 and 0.2. Place 99 is beyond the end but still adds a level, unlike the
        // deletion above.
        Assert.Equal([0.75f, 0.5f, 0.35f, 0.2f], helper.LodInfos!.Select(level => level.screenHeight));
        helper.DeleteLodAt(1);
        Assert.Equal(3, helper.LodCount);
        VeltObject.DestroyImmediate(helper.Scenode);
    }

    [Fact]
    public void What_looks_the_same_is_the_same_after_it_was_written()
    {
        var material = new RMHLodMaterial { BaseColor = new(0.5f, 0.25f, 1, 0.3f), TriplanarContrast = 0.5f, maskPath = "" };
        // The contrast reads back under the other name as well, and the alpha of 0.3 has become 1.
        Assert.Equal((0.5f, 1f), (material.BlendTopSharpness, material.BaseColor.A));
        // Sets the shared value through its other name and leaves maskPath unset, which must count
        // the same as an empty one.
        var same = new RMHLodMaterial { BaseColor = material.BaseColor, BlendTopSharpness = 0.5f };
        Assert.True(material.IsEqual(same));
        same.maskPath = "mask";
        Assert.False(material.IsEqual(same));

        // Builds a new object on each call, so equality can only come from the contents.
        RMHLodRenderInfo Thing(params RMHLodMaterial[] materials)
        {
            var info = new RMHLodRenderInfo { meshPath = "mesh", texInfos = materials };
            info.SetMatrix(Matrix4x4.Identity);
            return info;
        }
        Assert.True(Thing(material).IsEqual(Thing(material)));
        Assert.False(Thing(material).IsEqual(Thing()));
    }
}

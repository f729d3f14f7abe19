/*
 * Renders the landscape on the graphics thread and judges the pixels, either against stored
 * pictures or against another frame of the same test. Each test builds a Village, aims its eye
 * with Look or keeps the view it starts with, and draws by ShowAt or by a tiny engine step that
 * leaves the scene almost unmoved. Render passes are switched on and off through Village.Passes.
 * Several tests end by checking that the village logged nothing, or just the expected line.
 */
using Data.Tests;
using Engine.Tests;
using Halvor.Rendering;
using Landscapes;
using Orvex.Core;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public class LandscapeTests
{
    const int Width = 640, Height = 360;

    [Fact]
    public void A_day_passes_over_the_land() => GpuThread.Run(() =>
    {
        using var land = new Village(1, withThings: false);
        var pictures = new List<Action>();
        land.Furnish();
        foreach (var hour in (float[])[6, 12, 18, 0])
            Take($"village_{hour}", hour);
        // Settings last from one Take to the next: this one still holds for best_lake, until Draw
        // is called again. The view and hour are those of village_0, so the two pictures show what
        // withAll changes.
        Village.Draw(withAll: true);
        Take("best_village", 0);

        land.Look(500, 592, 52, 800, 555, 26);
        land.Furnish();
        Take("best_lake", 12);
        Village.Draw(withAll: false);
        Take("lake", 12);

        land.Look(812, 288, 41, 760, 303, 45, 46);
        land.Furnish();
        Take("forest", 6.5f);
        Village.Draw(withAll: true);
        Village.Light(deferred: true);
        Take("best_forest", 6.5f);

        Village.Draw(withAll: false);
        land.Look(500, 592, 52, 800, 555, 26);
        land.Rain();
        Take("lake_rain", 12);
        // Runs the stored failures together, so one report names each picture that differs.
        Assert.Multiple([.. pictures]);
        // Another scene may have no weather, and nobody who would end this one's.
        VeltObject.DestroyImmediate(FarshoreEnvInterface.instance!.EnvMgr);
        Assert.Equal(0, Shader.Globals.GetFloat("_EnableRain"));
        Assert.Empty(land.Log);

        // All are drawn before one of them fails.
        void Take(string name, float hour)
        {
            land.ShowAt(hour);
            try
            {
                StoredPicture.Check(name, FrameTarget.Texture);
            }
            catch (Exception e)
            {
                // The failure is kept as an action that throws it later, which lets the remaining
                // pictures be drawn and compared.
                pictures.Add(() => throw e);
            }
        }
    }, Width, Height);

    [Fact]
    public void It_makes_no_difference_when_the_sun_shines_on_everything() => GpuThread.Run(() =>
    {
        using var village = new Village();
        village.ShowAt(12);
        var plain = StoredPicture.Read(FrameTarget.Texture);
        Village.Light(deferred: true);
        // The volumetric shadow pass is switched off for the second picture, leaving the change of
        // lighting path as what is compared.
        foreach (var pass in Village.Passes)
            if (pass is ZVolumetricShadowRenderPass)
                pass.runtimeActive = false;
        village.ShowAt(12);
        Assert.InRange(StoredPicture.Difference(plain, StoredPicture.Read(FrameTarget.Texture)), 0, 0.01);
    });

    [Fact]
    public void Near_trunks_stand_whole_or_not_at_all() => GpuThread.Run(() =>
    {
        // Rows comes to 220 of the 360, counted from the bottom of the picture.
        const int FewestPixels = 8, Rows = Height / 2 + 40;  // up to the lowest boughs
        const float Widest = 1.2f, Angle = 46;
        using var land = new Village(1, withThings: false);
        // High above the land nothing else stands.
        land.Look(500, 592, 502, 500, 492, 502, Angle);
        land.ShowAt(12);
        // One picture of the empty view serves all trees, which is why each tree must be destroyed
        // before the next is put up.
        var before = Village.Pixels();
        var wrong = new List<string>();
        // Each case gives the player's distance from the eye, the tree's offset to the side and
        // ahead, and whether it may be seen. A tree at 4.3 m stands beyond a player at 4 m and is
        // drawn; at 2.5 m it would block the view of the player and must vanish. With the player
        // at 1 m, a tree at 1.6 m is drawn again.
        foreach (var (player, aside, ahead, isSeen) in ((float, float, float, bool)[])[(4, 0.6f, 4.3f, true), (4, 0.2f, 2.5f, false), (1, 0.2f, 1.6f, true)])
        {
            GameContext.SceneCenterPos = land.Eye.Transform.Position + land.Eye.Transform.Forward * player;
            // Width in pixels of something 1.2 m wide at that distance, from the vertical angle of
            // view: at 4.3 m it is 432 / 3.65, about 118. A wider row can't be a trunk alone.
            var most = Widest * Height / (2 * ahead * MathF.Tan(Angle / 2 * Mathf.Deg2Rad));
            foreach (var tree in (string[])["world/props/oak", "world/props/birch", "world/props/pine_tall", "world/props/pine_wide", "world/props/pine_young", "pass/props/birch_gold", "pass/props/larch_tall", "pass/props/larch_young"])
                for (var yaw = 0; yaw < 360; yaw += 90)
                {
                    // The tips of folded boughs hang beside the trunk.
                    var solid = tree.EndsWith("young") ? 0.4f : 0.9f;
                    var node = land.Put($"lands/{tree}", land.Eye.Transform.Position + new Vector3(aside, -2, ahead), yaw);
                    EngineHost.Step(0.0001f);
                    var rows = RowsUnlike(before)[..Rows];
                    // A row is whole if its changed pixels are neither too few nor too many and
                    // fill enough of the span between the first and the last of them. With a share
                    // of 0.9, a span of 50 pixels needs 45 changed ones, so a trunk with holes or
                    // a dithered one fails.
                    var whole = rows.Count(row => row.Count(x => x) is var count && count >= FewestPixels && count <= most && count >= solid * (Array.LastIndexOf(row, true) - Array.IndexOf(row, true) + 1));
                    // A visible tree needs all 220 rows whole, whereas a hidden one fails by a
                    // single changed pixel in them.
                    if (isSeen ? whole < Rows : rows.Any(row => row.Contains(true)))
                        wrong.Add($"{tree} {yaw}, {ahead} m before the eye and the player {player}: {whole} of {Rows} rows");
                    VeltObject.DestroyImmediate(node);
                }
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
        Assert.Empty(land.Log);
    }, Width, Height);

    [Fact]
    public void A_crown_that_makes_room_stays_on_its_tree() => GpuThread.Run(() =>
    {
        using var land = new Village(1, withThings: false);
        land.Look(500, 592, 502, 500, 492, 502, 46);
        land.ShowAt(12);
        var before = Village.Pixels();
        foreach (var tree in (string[])["world/props/oak", "world/props/birch", "pass/props/birch_gold"])
        {
            // It grows down the slope, 3 m before the player.
            var node = land.Put($"lands/{tree}", land.Eye.Transform.Position + new Vector3(0.5f, -5, 7), 0);
            EngineHost.Step(0.0001f);
            // Changed pixels for each row, the lowest first, so widths[0] measures the trunk at
            // the bottom of the picture.
            var widths = Array.ConvertAll(RowsUnlike(before), row => row.Count(x => x));
            Assert.True(widths.Max() > 4 * widths[0], $"{tree} has no crown");
            // No row may be empty, from the bottom to the top of the picture. This also covers an
            // empty lowest row, with which the crown check above would pass for a crown of any
            // width.
            Assert.True(Array.IndexOf(widths, 0) < 0, $"{tree} has a gap at row {Array.IndexOf(widths, 0)}");
            VeltObject.DestroyImmediate(node);
        }
        Assert.Empty(land.Log);
    }, Width, Height);

    [Fact]
    public void Mist_has_no_grain_that_flickers_where_each_frame_stands_for_itself() => GpuThread.Run(() =>
    {
        using var village = new Village();
        village.ShowAt(12);
        var clear = StoredPicture.Read(FrameTarget.Texture);
        foreach (var pass in Village.Passes)
            if (pass is ZVolumeFogPass)
                pass.runtimeActive = true;
        var mist = village.PutWall(village.Eye.Transform.Position + village.Eye.Transform.Forward * 60, 1, "lands/bay/mist");
        (mist.Transform.Rotation, mist.Transform.LocalScale) = (Quaternion.LookRotation(-village.Eye.Transform.Forward), new(100, 60, 100));
        // The node is off while the fog component is added and set up, so it becomes active with
        // its jitter and quality already in place.
        mist.SetActive(false);
        var fog = mist.AddComponent<FarshoreVolumeFogConfig>();
        (fog.jittering, fog.raymarchQuality) = (1, 4);
        mist.SetActive(true);
        village.ShowAt(12);
        EngineHost.Step(0.0001f);
        var one = StoredPicture.Read(FrameTarget.Texture);
        EngineHost.Step(0.0001f);
        // First proof that the mist shows at all, since without it two equal frames would prove
        // nothing. The next check allows a thousandth of difference between successive frames.
        Assert.InRange(StoredPicture.Difference(clear, one), 0.1, 1);
        Assert.InRange(StoredPicture.Difference(one, StoredPicture.Read(FrameTarget.Texture), tolerance: 4), 0, 0.001);
    });

    [Fact]
    public void An_effect_with_a_broken_shader_stays_out_of_the_picture() => GpuThread.Run(() =>
    {
        using var village = new Village();
        village.ShowAt(12);
        var before = StoredPicture.Read(FrameTarget.Texture);
        // The vertex stage assigns a name that is declared nowhere, so this shader can't compile.
        var broken = new Shader(ShaderReader.Read("broken.shader", """
            shader "Test/Broken"
            include "velt/core.glsl"
            pass "Broken" { vertex { void main() { gl_Position = nowhere; } }  fragment { void main() { } } }
            """));
        foreach (var pass in Village.Passes)
            if (pass is ZHbaoRenderPass or ZPostFogPass or ZBloomRenderPass or ZTaaRenderPass or ZColorGradingRenderPass)
            {
                var (own, materials) = (pass, ((ISerializedMaterialsPass)pass).SerializedMaterials);
                // The last one has none at all.
                for (var i = 0; i < materials.Count; i++)
                    materials[i] = pass is ZColorGradingRenderPass ? null : new Material(broken);
                own.runtimeActive = true;
            }
        // Four frames are drawn although a single line is expected of each log, so a message
        // repeated for each frame would fail the checks below.
        var errors = LoggedErrors.During(() =>
        {
            for (var frame = 0; frame < 4; frame++)
                EngineHost.Step(0.0001f);
        });
        Assert.InRange(StoredPicture.Difference(before, StoredPicture.Read(FrameTarget.Texture)), 0, 0.02);
        // One line for the shader, whoever uses it, and one for what is missing.
        Assert.Contains("broken.shader", Assert.Single(village.Log));
        Assert.Contains("Cannot find", Assert.Single(errors));
    });

    [Fact]
    public void Pictures_take_no_new_memory() => GpuThread.Run(() =>
    {
        using var village = new Village();
        foreach (var isBetter in (bool[])[false, true])
        {
            Village.Draw(withAll: isBetter);
            Village.Light(deferred: isBetter);
            // This draws with the new settings before the measurement starts, so what is allocated
            // for the first picture isn't counted against the ten frames.
            village.ShowAt(0);
            Assert.Equal(0, Garbage.Of(() =>
            {
                for (var frame = 0; frame < 10; frame++)
                    EngineHost.Step(0.01f);
            }));
        }
    });

    /// <summary>From the lowest up, what looks different now.</summary>
    static bool[][] RowsUnlike(Color32[] before) =>
        [.. Village.Pixels().Zip(before, (a, b) => Math.Abs(a.R - b.R) + Math.Abs(a.G - b.G) + Math.Abs(a.B - b.B) > 12).Chunk(Width)];
}

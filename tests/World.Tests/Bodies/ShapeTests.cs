/*
 * Changes the shape or size of a body for a while and checks that its own comes back. The first
 * test reads the height from the scale of the root bone while a pinch configuration overrides the
 * body's own; the second sends changes of the camera's state and reads the scale of the player's
 * model.
 */
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex;
using Orvex.ZGame;
using Zproto;
using static Orvex.ZGame.EAttrModelType;

namespace World.Tests.Bodies;

/// <summary>Bodies whose shape is changed for a while.</summary>
public class ShapeTests
{
    const int Woman = 2;

    [Fact]
    public void Cutscenes_have_bodies_of_their_own_shape() => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman, prepare: model => model.SetAttr(EModelPinchHeight, 0.5f));
        var shape = model.PinchComp!;
        Assert.Equal(1.06f, Height(), 3);

        stage.Finish(shape.ApplyPinchConfig("pinch/pinchvalue/ch_m_skeleton_m", false));
        Assert.Equal(1, Height(), 3);
        // The new height is kept but not shown while the configuration is in force. It appears
        // only after ResetPinch, as 1.12.
        model.SetAttr(EModelPinchHeight, 1f);
        stage.Step();
        Assert.Equal(1, Height(), 3);

        shape.ApplyHeight(0.9f);
        Assert.Equal(0.9f, Height(), 3);
        // Resetting the height returns to the configuration's 1, not to the body's own height.
        shape.ResetHeight();
        Assert.Equal(1, Height(), 3);

        stage.Finish(shape.ResetPinch());
        Assert.Equal(1.12f, Height(), 3);

        float Height() => ((ModelGoComp)model.ModelGoComp!).UGo!.Transform.Find("Root_J")!.LocalScale.Y;
    });

    /// <summary>Also when one skill follows the other.</summary>
    [Fact]
    public void Skills_show_the_player_at_a_size_of_their_own() => BodyStage.Run(stage =>
    {
        const int normal = (int)CameraDefine.ECameraState.Default, skill = (int)CameraDefine.ECameraState.Skill;
        new TableFiles().Add("GlobalTable", $$"""
            { "FemaleModelId": {{Woman}}, "CharStandardScale": [[0.88, 1, 1.12], [0.88, 1, 1.12]], "CharWeaponScaleRange": [[0.9, 1.2], [0.8, 1.2]], "BigSkillBodyScaleRate": [2, 1] }
            """);
        ZGlobalMgr<Global>.Instance.Initialize();
        var uuid = EntityUuid.OfEntity(EEntityType.EntChar, 7);
        ZEntityMgr.Instance.PlayerUuid = uuid;
        var player = (CharEnt)ZEntityCreator.CreateEntity(uuid, EEntityType.EntChar, init: false)!;
        player.ModelId = Woman;
        Assert.True(player.Init());
        ZEntityMgr.Instance.AddEntity(player);
        var model = player.Model!;
        stage.Until(() => model.Loaded);
        model.SetAttrGoScale(1.5f);
        model.SetAttr(EModelPinchHeight, 1f);
        stage.Step();

        var sizes = new List<float>();
        foreach (var (from, to) in new[] { (normal, skill), (skill, skill), (skill, normal) })
        {
            // The expected 0.893 is 1 / 1.12, which cancels the full pinch height. From skill to
            // skill it must not shrink again, and the way back must still know the 1.5 from before
            // the first skill.
            ZWorld.Instance.FireWorldEvent(EEventLocalType.CameraStateChange, from, to);
            sizes.Add(MathF.Round(model.GetAttrGoScale(), 3));
        }
        // The manager is shared, so the player is cleared before the assertion can throw.
        ZEntityMgr.Instance.PlayerUuid = 0;
        Assert.Equal([0.893f, 0.893f, 1.5f], sizes);
    });
}

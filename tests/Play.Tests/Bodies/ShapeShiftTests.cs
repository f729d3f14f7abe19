/*
 * Turns the player into a fox and checks what the new body takes over from the old one: the
 * readiness to fight, the place and the direction. One test also changes back, and AssertReady
 * waits for each body to load before it compares.
 */
using Orvex.ZAnim;
using Orvex.ZGame;

namespace Play.Tests.Bodies;

[Collection(nameof(RunningGame))]
public sealed class ShapeShiftTests : IDisposable
{
    const int Fox = 5;

    readonly Stage stage = new Stage().Player();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Who_changes_shape_in_a_fight_stays_ready_for_it()
    {
        stage.Until(() => stage.Me.Model!.Loaded);
        // Remembered before the change, as ModelId gives the fox afterwards.
        var own = stage.Me.ModelId;
        // Without an end to its time, the readiness cannot run out while bodies are loading.
        stage.Me.PureComponents.Get<LocalAttrInBattleShowComponent>().TotalTime = float.MaxValue;
        stage.Me.SetLocalAttrInBattleShow(true);
        ZEntityHelper.DoShapeShift(stage.Me, Fox, -1);
        AssertReady(Fox);
        ZEntityHelper.ResetShapeShift(stage.Me);
        AssertReady(own);
    }

    [Fact]
    public void A_new_body_stands_and_looks_as_the_old_one_did()
    {
        stage.Until(() => stage.Me.Model!.Loaded);
        stage.Me.SetLocalAttrVirtualRot(Quaternion.Euler(0, 90, 0));
        ZEntityHelper.DoShapeShift(stage.Me, Fox, -1);
        // Read right after the change, without waiting for the fox to load: place and direction
        // must be right from the start.
        var body = stage.Me.Model!.ModelGoComp!;
        Assert.InRange(Vector3.Distance(stage.Me.GetLocalAttrVirtualPos(), body.Position), 0, 0.1f);
        Assert.Equal(90, body.Rotation.EulerAngles.Y, 0.1f);
    }

    void AssertReady(int model)
    {
        stage.Until(() => stage.Me.Model!.Loaded);
        // Compared as one tuple, so that a failure shows the model, the readiness and the default
        // state together.
        Assert.Equal((model, true, (int)EAnimBase.EBattleIdle), (stage.Me.ModelId, stage.Me.Model!.GetAttrModelInBattleShow(), stage.Me.Model!.GetAttr<int>(EAttrModelType.EModelDefaultAnimState)));
    }
}

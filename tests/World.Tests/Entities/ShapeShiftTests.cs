/*
 * Sends a character into another shape and back, and checks model, state machine and status after
 * each step. Model numbers change at once, but bodies load over several frames, so Load has to
 * follow each change before state and status are compared.
 */
using Orvex;
using Orvex.ZGame;
using Zproto;

namespace World.Tests;

public sealed class ShapeShiftTests : IDisposable
{
    /// <summary>
    /// Has a row of its own in the ModelTable of Scene.
    /// </summary>
    const int Other = 3;

    readonly Scene scene = new();

    public void Dispose() => scene.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_takes_another_shape_has_its_own_again_afterwards(bool isPlayer)
    {
        // Both are of type EntChar, yet only the player is expected to switch on
        // StatusChangeAvatar.
        ZEntity entity = isPlayer ? Scene.Add<PlayerEnt>(EEntityType.EntChar, 1) : Scene.Add<CharEnt>(EEntityType.EntChar, 1);
        Load(entity);
        var (own, state) = (entity.ModelId, entity.StateMachine.CurrentState);
        ZEntityHelper.DoShapeShift(entity, Other, -1);
        Assert.Equal((Other, own, true), (entity.ModelId, entity.MainModelId, entity.GetIsInShapeShift()));
        Load(entity);
        Assert.Equal((isPlayer, state), (ZStatusSwitchMgr.Instance.IsStateActive(EStatusSwitch.StatusChangeAvatar), entity.StateMachine.CurrentState));
        ZEntityHelper.ResetShapeShift(entity);
        Load(entity);
        Assert.Equal((own, false, state), (entity.ModelId, entity.GetIsInShapeShift(), entity.StateMachine.CurrentState));
        Assert.False(ZStatusSwitchMgr.Instance.IsStateActive(EStatusSwitch.StatusChangeAvatar));
    }

    void Load(ZEntity entity) => scene.Until(() =>
    {
        // Loading needs this manager to run, so it is updated on each pass of the wait.
        ZModelLodManager.Instance.Update(0.1f);
        return entity.Model!.Loaded;
    });
}

/*
 * Adds to the home stage a LeaveHomelandScene message, published after outline and camera handlers
 * are gone.
 */
using Orvex.ZGame.Home;
using Tiderun;

namespace Orvex;

public sealed class StageHomelandDungeon() : StageHome(EStageType.HomelandDungeon)
{
    public override void OnLeaveStage()
    {
        base.OnLeaveStage();
        GlobalBroker.GetPublisher<LeaveHomelandScene>().Publish(default);
    }
}

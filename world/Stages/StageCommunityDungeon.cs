/*
 * Adds to the home stage a LeaveCommunityScene message, published after outline and camera
 * handlers are gone.
 */
using Orvex.ZGame.Home;
using Tiderun;

namespace Orvex;

public sealed class StageCommunityDungeon() : StageHome(EStageType.CommunityDungeon)
{
    public override void OnLeaveStage()
    {
        base.OnLeaveStage();
        GlobalBroker.GetPublisher<LeaveCommunityScene>().Publish(default);
    }
}

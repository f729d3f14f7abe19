using Orvex.ZGame.Home;
using Tiderun;

namespace Orvex;

public sealed class StageCommunityDungeon() : StageWithCamera(EStageType.CommunityDungeon)
{
    public override void OnLeaveStage()
    {
        base.OnLeaveStage();
        GlobalBroker.GetPublisher<LeaveCommunityScene>().Publish(default);
    }
}

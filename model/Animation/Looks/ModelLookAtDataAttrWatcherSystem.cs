using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>New bodies look at others as usual, until somebody says how.</summary>
[RegisterService]
public sealed class ModelLookAtDataAttrWatcherSystem : ZSystemBase
{
    public ModelLookAtDataAttrWatcherSystem(IPureEntityQuery<ModelAttrLookAtDataComponent> query) => query.FollowCreation(this, static model => ZModelHelper.ResetLookAtIKParam(model));
}

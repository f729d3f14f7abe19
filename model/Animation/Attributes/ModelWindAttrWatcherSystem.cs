/*
 * Has the wind component of a model update its show for ActorStateAll when the wind parameter is
 * reported; models without that component are skipped.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Bends the wind about a glider as it leans.</summary>
[RegisterService]
public sealed class ModelWindAttrWatcherSystem : ZSystemBase
{
    public ModelWindAttrWatcherSystem(IPureEntityQuery<ModelAttrAnimWindParamComponent> query) =>
        query.Follow<ModelAttrAnimWindParamComponent>(this, OnAttrChanged);

    static void OnAttrChanged(ZModel model) => model.WindComp?.UpdateWindShow(EActorState.ActorStateAll);
}

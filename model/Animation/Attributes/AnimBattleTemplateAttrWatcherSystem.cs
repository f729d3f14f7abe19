using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Characters move in another way while they fight.</summary>
[RegisterService]
public sealed class AnimBattleTemplateAttrWatcherSystem : ZSystemBase
{
    public AnimBattleTemplateAttrWatcherSystem(IPureEntityQuery<ModelAttrAnimBattleTemplateComponent> query) => query.Follow<ModelAttrAnimBattleTemplateComponent>(this, OnAttrChanged);

    static void OnAttrChanged(ZModel model)
    {
        // A body out of sight asks for it when it loads.
        if (model is not { EntType: EEntityType.EntChar } || model.AnimComp is not { IsCulled: false } body)
            return;
        body.LoadFadeConfig(EAnimTemplateType.EBattle, model.GetAttrAnimBattleTemplateFade()).Forget();
        body.LoadBattleTemplate(model.GetAttrAnimBattleTemplate(), true).Forget();
    }
}

/*
 * Gives player entities their first glide modes and hands later changes of the glide component on
 * to the glide control. Creation and change meet in OnAttrChanged, which acts only while the
 * entity glides.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>How the player steers a glider.</summary>
[RegisterService]
public sealed class GlideModeAttrWatcherSystem : ZSystemBase
{
    public GlideModeAttrWatcherSystem(IPureEntityQuery<PlayerEntityTag> query)
    {
        query.Subscribe<AfterCreateLegacyComponentEvent>(static created =>
        {
            if (created.Entity is not ZEntity entity)
                return;
            // Both modes are set before OnAttrChanged runs, so an entity that is created gliding
            // is updated with them.
            entity.SetLocalAttrGlideCtrlMode(EGlideCtrlMode.EJoystick);
            entity.SetLocalAttrGlideDiveMode(EGlideDiveMode.EInputUp);
            OnAttrChanged(entity);
        }).DisposeWith(this);
        query.Subscribe<PureComponentChangedEvent<LocalAttrGlideComponent>>(static change => OnAttrChanged(change.Aspect.Entity as ZEntity)).DisposeWith(this);
    }

    static void OnAttrChanged(ZEntity? entity)
    {
        if (entity?.StateMachine.CurrentState == EActorState.ActorStateGlide)
            entity.GetComponent<CtrlGlideComp>()?.UpdateMode();
    }
}

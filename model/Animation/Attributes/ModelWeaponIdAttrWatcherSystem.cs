/*
 * Copies the weapon id of the host to the model when its component is created, and takes the
 * weapon off when a change leaves that id at zero or below.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Models know which weapon their entity has, and let go of the one that it gave away.</summary>
[RegisterService]
public sealed class ModelWeaponIdAttrWatcherSystem : ZSystemBase
{
    public ModelWeaponIdAttrWatcherSystem(IPureEntityQuery<ModelAttrModelWeaponIdComponent> query)
    {
        query.FollowCreation(this, onInit);
        query.Subscribe<PureComponentChangedEvent<ModelAttrModelWeaponIdComponent>>(static change =>
        {
            if (change.Aspect.Entity is ZModel model)
                OnAttrChanged(model);
        }).DisposeWith(this);
    }

    static void onInit(ZModel model)
    {
        // A model without a host keeps the id it has.
        if (model.Host is { } host)
            model.SetAttrModelWeaponId(host.GetAttr<int>(EAttrLocalType.EWeaponId));
    }

    static void OnAttrChanged(ZModel model)
    {
        // Weapons that have not finished loading are left alone.
        if (model.GetAttrModelWeaponId() <= 0 && model.AnimWeaponComp is { IsLoadFinished: true } weapons)
            weapons.TakeOffWeapon();
    }
}

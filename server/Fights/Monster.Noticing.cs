using VexorServer.World;
using Zproto;

namespace VexorServer.Fights;

// It takes a moment until a monster is sure of whom it sees.
sealed partial class Monster
{
    /// <summary>In parts of the whole, and in a second.</summary>
    const int Sure = 100, Rising = 80, Falling = -40;

    /// <summary>They have felled it, and may rest where they did: it leaves them alone until they strike it again or have gone away.</summary>
    readonly HashSet<Fighter> victors = [];

    float alert;
    int alertSpeed;

    /// <returns>who has been near for long enough</returns>
    Fighter? FindEnemy(float seconds)
    {
        victors.RemoveWhere(one => one.Scene != Scene || one.Place.DistanceTo(home) > LeaveRange);
        var nearest = Scene.Players.Where(player => player is { IsPresent: true, IsDead: false } && !victors.Contains(player)).MinBy(player => player.Place.DistanceTo(Place));
        var distance = nearest?.Place.DistanceTo(Place) ?? float.MaxValue;
        noticed = distance < Interest ? nearest!.Uuid : 0;
        alert = Math.Clamp(alert + alertSpeed * seconds, 0, Sure);
        ShowAlert(distance < rule.Sight ? Rising : alert > 0 ? Falling : 0);
        return alert >= Sure ? nearest : null;
    }

    /// <summary>Clients count on by themselves, and show it from 1 on.</summary>
    void ShowAlert(int speed)
    {
        if (speed == alertSpeed)
            return;
        alertSpeed = speed;
        Set(EAttrType.AttrAlertValue, Math.Max((int)alert, speed > 0 ? 1 : 0));
        Set(EAttrType.AttrAlertIncreaseSpeed, speed);
    }
}

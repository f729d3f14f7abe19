using Orvex;
using Orvex.ZGame;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Fights;

/// <summary>The player's own skills, from the key to the last stage.</summary>
[Collection(nameof(Yard))]
public sealed class SkillTests
{
    [Fact]
    public void Keys_pressed_in_time_strike_three_blows()
    {
        using var fight = new FightYard();
        var skills = new List<int>();
        FightYard.Press(FightYard.BlowSlot);
        Console.WriteLine($"w '{fight.Player.Model!.GetAttr<string>(EAttrModelType.EModelCMountWeaponR)}' {fight.Player.Model!.GetAttrModelWeaponId()} {fight.Player.GetComponent<WeaponComp>()!.CurWeaponData?.ModelCMountWeaponR}");
        FightYard.Release(FightYard.BlowSlot);
        fight.Go(default, 3, 60, () =>
        {
            if (fight.State == EActorState.ActorStateSkill && fight.Player.GetSkillId() is var skill && skills.LastOrDefault() != skill)
                skills.Add(skill);
        });
        Assert.Equal([FightYard.Blows], skills);
        Assert.Equal(EActorState.ActorStateDefault, fight.State);
    }
}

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
        var m = SkillControlDataMgr.Instance;
        var errors = Data.Tests.LoggedErrors.During(() => {
        FightYard.Press(FightYard.BlowSlot);
        });
        Console.WriteLine(string.Join("\n", errors));
        var have = m.TryGetSkillControlData(1101, out var d);
        var c = fight.Player.PlayerCtrlComp!;
        Console.WriteLine($"{have} {d?.BelongSlotIdx} {d?.SkillInPorfessionCanUse()} {d?.SlotIsInCD()} {d?.IsClientFallBackCd()} {d?.CheckSkillResCanUsed(out _)} {c.CanSwitchToSkillState(1101)} {ZStatusSwitchMgr.Instance.TrySwitchToState(EStatusSwitch.ActorStateSkill)} {fight.State} {c.UseSkillWaitFlag}");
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

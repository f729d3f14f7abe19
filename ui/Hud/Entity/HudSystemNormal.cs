/*
 * Passes events of speech, quests, emotes, magnetic users and house items on to the HudComp of
 * their target, found through HudSystemBattle.HudOf. The constructor makes all subscriptions and
 * ties them to this system's life; targets without the component are skipped.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>Tells those that it happens to of speech, tasks and the like.</summary>
[RegisterService]
public sealed class HudSystemNormal : ZSystemBase
{
    public HudSystemNormal(ISubscriber<OnHudTalkEvent> talk, ISubscriber<OnQuestIconEvent> questIcon, ISubscriber<OnHudRefresh> refresh, ISubscriber<OnHudCharEmote> emote,
        ISubscriber<OnMagneticUserCntEvent> magnetic, ISubscriber<OnHouseItemEvent> houseItem)
    {
        talk.Subscribe(static e => HudSystemBattle.HudOf(e.Target)?.OnTalk(e.TalkData)).DisposeWith(this);
        // Quest icons have no update of their own, so the whole plate is worked out again.
        questIcon.Subscribe(static e => HudSystemBattle.HudOf(e.Target)?.Refresh()).DisposeWith(this);
        refresh.Subscribe(static e => HudSystemBattle.HudOf(e.Target)?.Refresh()).DisposeWith(this);
        emote.Subscribe(static e => HudSystemBattle.HudOf(e.Target)?.OnCharEmote(e.EmoteId)).DisposeWith(this);
        magnetic.Subscribe(static e => HudSystemBattle.HudOf(e.Target)?.OnMagneticUseCnt()).DisposeWith(this);
        // Refresh leads to showHouseItem for a house item, which reads the field's state anew;
        // nothing else from the event is needed.
        houseItem.Subscribe(static e => HudSystemBattle.HudOf(e.Target)?.Refresh()).DisposeWith(this);
    }
}

namespace Orvex.SDK.Wrap;

/// <summary>What the publisher calls the milestones of players; null for those that it does not count.</summary>
public static class ReportEventExtension
{
    const int CountedLevels = 5;

    public static string? ToEventName(this ReportEvent e) => e switch
    {
        ReportEvent.CharacterCreated => "create_career",
        ReportEvent.TutorialBegin => "tutorial_begin",
        ReportEvent.TutorialComplete => "tutorial_completed",
        ReportEvent.NameCharacter => "create_player",
        ReportEvent.BuyMonthlyCard => "buy_month_card",
        ReportEvent.BuyBattlePass => "battlepass_free_subscriber_premium",
        ReportEvent.BuyPremiumBattlePass => "battlepass_paid_subscriber_premium",
        ReportEvent.TeamUp => "team",
        ReportEvent.JoinAliance => "alliance_join",
        ReportEvent.ClothingLottery => "gacha_10_clothing",
        ReportEvent.MountLottery => "gacha_10_steeds",
        _ => null,
    };

    public static string? ToEventName(this ReportEvent e, int level) => e == ReportEvent.LevelUp && level % CountedLevels == 0 ? $"level_{level}" : null;
}

namespace Orvex.ZGame;

/// <param name="CfgId">of the bubble or talk</param>
/// <param name="Duration">in seconds</param>
/// <param name="StringParam">what is said, where no configuration tells it</param>
public record struct OnHudTalkData(int CfgId, float Duration, EHudTalkType TalkType, float FloatParam, string? StringParam)
{
    public static readonly OnHudTalkData Default = new(0, 0, EHudTalkType.ChatBubble, -1, null);
}

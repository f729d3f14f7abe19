using Weftwright.Logic;

namespace Orvex.ZUi;

public static class ZModelTalkPlacementFactory
{
    static readonly ZModelTalkFocusPlacement focus = new();
    static readonly ZModelTalkClampPlacement usual = new();

    /// <param name="isFade">the way there; all ways lead to the same place</param>
    public static IZModelTalkPlacement Create(SpeakerPosition posEnum, bool isFade) =>
        posEnum is SpeakerPosition.FocusLeft or SpeakerPosition.FocusRight ? focus : usual;
}

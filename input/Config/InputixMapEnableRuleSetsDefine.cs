using static Orvex.ZInput.InputixCategoryConst;
using ControllerKind = Inputix.ControllerKind;

namespace Orvex.ZInput;

/// <summary>
/// For the maps of the device library: which of their categories count on each kind of device in an input mode. The game's own keys
/// go by control schemes.
/// </summary>
public static class InputixMapEnableRuleSetsDefine
{
    static readonly int[] modes = [Player, UI, Default, TakePhotoCommon, Expression, Fishing];

    public static readonly RuleSet
        MapEnabler_Default = new("Default", [Default], [Default], [Default], [Default]),
        MapEnabler_Player = new("Player", [Player], [Player], [Player], [Player]),
        MapEnabler_UI = new("UI", [Player], [UI], [UI], [UI]),
        MapEnabler_TakePhotoCommon = ForPhotos("TakePhotoCommon"),
        MapEnabler_TakePhotoPlayerMove = ForPhotos("TakePhotoPlayerMove"),
        MapEnabler_TakePhotoCameraMove = ForPhotos("TakePhotoCameraMove"),
        MapEnabler_Expression = new("Expression", [Expression], [Expression], [Expression], [UI, Expression]),
        MapEnabler_Fishing = new("Fishing", [Player, Fishing], [Fishing], [Fishing], [Fishing]);

    static RuleSet ForPhotos(string tag) => new(tag, [TakePhotoCommon], [UI], [UI, TakePhotoCommon], [TakePhotoCommon]);

    public readonly record struct Rule(bool Enable, ControllerKind Controller, int Category);

    public sealed class RuleSet(string tag, int[] keyboard, int[] mouse, int[] touchController, int[] joystick)
    {
        public bool Enabled;

        public string Tag => tag;

        /// <summary>One for each kind of device and category.</summary>
        public IReadOnlyList<Rule> Rules { get; } =
        [
            .. Of(ControllerKind.Keyboard, keyboard), .. Of(ControllerKind.Mouse, mouse),
            .. Of(ControllerKind.Custom, touchController), .. Of(ControllerKind.Joystick, joystick),
        ];

        static IEnumerable<Rule> Of(ControllerKind kind, int[] enabled) => modes.Select(mode => new Rule(enabled.Contains(mode), kind, mode));
    }
}

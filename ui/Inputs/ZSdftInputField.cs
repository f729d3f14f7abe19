/*
 * Supplies the SdfText version of the input field with its names and markup pattern, and adds a
 * script event for cancelling with escape that is connected on first use and emptied with the
 * others.
 */
using System.Text.RegularExpressions;
using Orvex.ZGame;
using VeltEngine.Lua;
using VeltEngine.Sdft;

namespace Orvex.ZUi;

public sealed partial class ZSdftInputField : ZInputFieldBase<SdfText>
{
    public const string DEFAULT_NAME = "ZSdftInputField";
    public const string SHORT_NAME = "SdftInput";

    ZVeltEventString? onEscCancelEvent_;

    public override string DefaultName => DEFAULT_NAME;
    public override string ShortName => SHORT_NAME;

    private protected override Regex Markup => MarkupAndEscapes();

    /// <inheritdoc cref="ZInputFieldBase{TText}.AddListener"/>
    public void AddEscCancelListener(LuaFunction? func, bool clear = true) => Follow(ref onEscCancelEvent_, OnEscCancel).AddListener(func, clear);

    public override void RemoveAllListeners()
    {
        base.RemoveAllListeners();
        onEscCancelEvent_?.RemoveAllListeners();
    }

    /// <summary>
    /// The first three match a typed backslash and letter, not the control characters: a,
    /// backslash, n, b becomes "ab", while a real line break stays.
    /// </summary>
    [GeneratedRegex(@"\\t|\\n|\\r|<a>|</a>|<s>|<b>|</b>|<i>|</i>|<color=[^>]+>|</color>|<size[^>]+>|</size>|\{\*[^*]*\*\}|<link=([^>\n\s]+)>|</link>")]
    private static partial Regex MarkupAndEscapes();
}

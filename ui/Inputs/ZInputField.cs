/*
 * Supplies the plain text version of the input field with its names, its markup pattern and a
 * ClearAll that also restores the starting text.
 */
using System.Text.RegularExpressions;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>The same for plain texts.</summary>
public sealed partial class ZInputField : ZInputFieldBase<Text>
{
    public const string DEFAULT_NAME = "ZInputField";
    public const string SHORT_NAME = "Input";

    public override string DefaultName => DEFAULT_NAME;
    public override string ShortName => SHORT_NAME;

    private protected override Regex Markup => MarkupAndBreaks();

    /// <summary>Says again what the template does.</summary>
    public override void ClearAll()
    {
        base.ClearAll();
        // Set after the base has removed the listeners, so no script is told of this change.
        text = OriginalText;
    }

    public void SetLineType(LineType type) => LineType = type;

    protected override void Awake()
    {
        base.Awake();
        if (Placeholder == null)
            ZDebug.LogError("[ZInputField] placeholder is null!");
    }

    /// <summary>
    /// Line breaks go too: "&lt;b&gt;Hi&lt;/b&gt;" and a break become "Hi". Tags that are not
    /// listed, such as &lt;u&gt;, stay.
    /// </summary>
    [GeneratedRegex(@"\n|<a>|</a>|<b>|</b>|<i>|</i>|<color=[^>]+>|</color>|<size[^>]+>|</size>|\{\*[^*]*\*\}|<link=([^>\n\s]+)>|</link>")]
    private static partial Regex MarkupAndBreaks();
}

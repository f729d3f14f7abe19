namespace Orvex.ZInput;

/// <summary>Which layout of keys the device library uses.</summary>
public static class LayoutManagerRuleSet
{
    public const int RuleSet0 = 0;
}

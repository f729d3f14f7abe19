using VeltEngine;

namespace Orvex.ZGame;

/// <summary>What stands for what in the names of templates, of bodies and of riders.</summary>
public sealed class ZAnimTemplateBindReplaceRule : DataAsset
{
    public List<ReplaceRule> TplRuleList = [], RideAnimRuleList = [];

    [Serializable]
    public sealed class ReplaceRule
    {
        public string SearchStr = "", ReplaceStr = "";

        public bool IsValid => !string.IsNullOrEmpty(SearchStr);
    }
}

using Halvor;
using Zproto;

namespace Orvex.ZGame;

public static class StiffUtils
{
    /// <summary>Some skills throw those whom they strike on their faces.</summary>
    public static bool IsStiffDirDown(ZEntity host) => host.GetAttrDamageSource() == EDamageSource.EDamageSourceSkill
        && SkillTableBase.Rows.TryGetValue(host.GetAttrDamageOwnerId(), out var row, false) && row.DeathToward;
}

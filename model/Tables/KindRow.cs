using Halvor.Table;
using Halvor;

namespace Orvex.ZGame;

/// <summary>What the tables of the kinds of models have in common.</summary>
/// <param name="Sex">null where the table has none</param>
/// <param name="Headwear">null leaves what is worn</param>
/// <param name="WeaponIdleAnim">null where weapons don't move</param>
readonly record struct KindRow(string Skeleton, int? Sex, StringArray RotateCurves, string AnimTemplate, string AnimFadeTemplate, string? Headwear, string WeaponL, string WeaponR, string? WeaponIdleAnim)
{
    public static KindRow? Find(EModelType kind, int tmpletId)
    {
        switch (kind)
        {
            case EModelType.EHuman:
                return ModelHumanTableBase.Rows.TryGetValue(tmpletId, out var human)
                    ? new(human.Skeleton, human.Sex, human.RotateCurves, human.AnimTemplate, human.AnimFadeTemplate, HeadwearOf(human.Headwear), At(human.Weapon, 1), At(human.Weapon, 0), human.WeaponIdleAnim) : null;
            case EModelType.ENpc:
                return ModelNpcTableBase.Rows.TryGetValue(tmpletId, out var npc)
                    ? new(npc.Skeleton, npc.Sex, npc.RotateCurves, npc.AnimTemplate, npc.AnimFadeTemplate, npc.Headwear, npc.WeaponL, npc.WeaponR, npc.WeaponIdleAnim) : null;
            case EModelType.EWpNpc:
                return ModelWpNpcTableBase.Rows.TryGetValue(tmpletId, out var armed)
                    ? new(armed.Skeleton, armed.Sex, armed.RotateCurves, armed.AnimTemplate, armed.AnimFadeTemplate, armed.Headwear, armed.WeaponL, armed.WeaponR, armed.WeaponIdleAnim) : null;
            default:
                return ModelSpecialTableBase.Rows.TryGetValue(tmpletId, out var special)
                    ? new(special.Skeleton, null, special.RotateCurves, special.AnimTemplate, special.AnimFadeTemplate, null, At(special.Weapon, 1), At(special.Weapon, 0), null) : null;
        }
    }

    /// <summary>The id of a piece of fashion stands first, its model may follow.</summary>
    static string? HeadwearOf(StringArray headwear) =>
        headwear.Length > 0 && int.TryParse(headwear[0], out var fashionId) && FashionTableBase.Rows.TryGetValue(fashionId, out var fashion) ? fashion.Model
        : headwear.Length > 1 ? headwear[1] : null;

    static string At(StringArray texts, int index) => index < texts.Length ? texts[index] : "";
}

/*
 * Turns the ban attributes of the player into input blocks under the source EAttr.
 * UpdateInputAttrIgnore compares them with cantAttrCache_ and passes on only what changed, while
 * RestoreBans sets the cached blocks once more without reading the attributes.
 */
using Zproto;

namespace Orvex.ZGame;

// What the server forbids the player.
partial class ZIgnoreMgr
{
    const long Restore = 1010, Change = 1011;

    static readonly (EAttrType Ban, EAttrType InputBan, EInputMask Bit)[] bans_ =
    [
        (EAttrType.AttrCantJump, EAttrType.AttrCantJumpInput, EInputMask.Jump),
        (EAttrType.AttrCantNormalAttack, EAttrType.AttrCantNormalAttackInput, EInputMask.NormalAttack),
        (EAttrType.AttrCantSkill, EAttrType.AttrCantSkillInput, EInputMask.Skill),
        (EAttrType.AttrCantMove, EAttrType.AttrCantMoveInput, EInputMask.Move),
        (EAttrType.AttrCantRush, EAttrType.AttrCantRushInput, EInputMask.Rush),
    ];

    /// <summary>The bits that are blocked for the player's attributes.</summary>
    ulong cantAttrCache_;

    /// <summary>Blocks and frees the input that the player's attributes speak of.</summary>
    public void UpdateInputAttrIgnore()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        foreach (var (ban, inputBan, bit) in bans_)
        {
            // Either attribute is enough: 0 and 1 give 1, which bans.
            var isBanned = Math.Max(player.GetAttr<int>(ban), player.GetAttr<int>(inputBan)) != 0;
            // An unchanged ban is skipped, so repeated calls don't block the same input twice.
            if (isBanned == ((cantAttrCache_ >> (int)bit & 1) != 0))
                continue;
            // The two states are known to differ here, so flipping the bit makes the cache match.
            cantAttrCache_ ^= 1ul << (int)bit;
            SetInputIgnore(bit, isBanned, EIgnoreMaskSource.EAttr, Change);
        }
    }

    void RestoreBans() => SetInputIgnore(cantAttrCache_, true, EIgnoreMaskSource.EAttr, Restore);
}

/*
 * Gives read-only access to talents by integer key; null until assigned.
 */
using Zproto;

namespace Orvex.ZGame;

public struct PlayerTalentInfoComponent
{
    public IReadOnlyDictionary<int, ProfessionTalentInfo>? ProfessionTalents;
}

using Zproto;

namespace Orvex.ZGame;

public struct PlayerTalentInfoComponent
{
    public IDictionary<int, ProfessionTalentInfo>? ProfessionTalents;
}

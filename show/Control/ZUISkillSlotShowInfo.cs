namespace Orvex.ZGame;

/// <summary>It is there for its time and changes no button.</summary>
public sealed class ZUISkillSlotShowInfo : ZShowInfo<ZUISkillSlotShowInfo, UISkillSlotCtrlInfo>
{

}

/*
 * Keeps what OnInitStageData read, for firing the skill and for unloading it.
 */
namespace Orvex.ZGame.Interaction.Action;

public sealed class InteractionActionUseSkillData : InteractionActionDataBase
{
    public int SkillID { get; set; }
    public int TempSkillType { get; set; }

    /// <summary>Zero for none.</summary>
    public Vector3 TargetPos { get; set; }
}

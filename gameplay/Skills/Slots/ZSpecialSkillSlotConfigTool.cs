using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Special skills of a scene by their slots.</summary>
public sealed class ZSpecialSkillSlotConfigTool : VeltBehaviour
{
    public Dictionary<int, List<int>> config = [];
}

/*
 * Compares the levels of the character's professions and their specializations with a required
 * level, read from the character's data at each call.
 */
using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>How well the player knows the crafts.</summary>
[RegisterService]
public sealed class LifeProfessionService(ICharDataWatcherService character) : ILifeProfessionService
{
    /// <summary>
    /// A profession that the player lacks fails even for level 0.
    /// </summary>
    public bool CheckLifeProfessionMeetLevel(int proID, int level) =>
        character.Data?.LifeProfession?.ProfessionInfo.TryGetValue(proID, out var profession) == true && profession.Level >= level;

    public bool CheckLifeProfessionSpecMeetLevel(int specGroupID, int level)
    {
        // The first profession that has the group decides, be its level enough or not; the others
        // are not asked. Without one the answer is false.
        if (character.Data?.LifeProfession is { } crafts)
            foreach (var profession in crafts.ProfessionInfo.Values)
                if (profession.Specialization.TryGetValue(specGroupID, out var specialization))
                    return specialization.Level >= level;
        return false;
    }
}

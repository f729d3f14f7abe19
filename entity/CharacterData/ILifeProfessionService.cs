namespace Orvex.ZGame;

/// <summary>How well the player knows the crafts.</summary>
public interface ILifeProfessionService
{
    bool CheckLifeProfessionMeetLevel(int proID, int level);

    bool CheckLifeProfessionSpecMeetLevel(int specGroupID, int level);
}

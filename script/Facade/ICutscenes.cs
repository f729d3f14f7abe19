namespace Orvex.ZGame;

public interface ICutscenes
{
    /// <summary>0 until the player has seen it.</summary>
    int GetCutsceneState(int keyIndex, int keyType);

    /// <summary>0 ends whatever plays.</summary>
    void Skip(int id);
}

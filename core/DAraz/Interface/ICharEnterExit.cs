namespace DAraz.Interface;

/// <summary>What has to know whether the player's character is in the world.</summary>
public interface ICharEnterExit
{
    void OnCharEnter();

    void OnCharExit();
}

namespace DAraz.Interface;

/// <summary>What starts with the game and ends with it.</summary>
public interface ILifecycle
{
    void Init();

    void UnInit();
}

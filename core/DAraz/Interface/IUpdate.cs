namespace DAraz.Interface;

/// <summary>What works once in every frame.</summary>
public interface IUpdate
{
    void Update(float deltaTime);
}

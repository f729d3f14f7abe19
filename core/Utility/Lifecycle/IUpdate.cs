namespace DAraz.Interface;

/// <summary>A manager with work in every frame.</summary>
public interface IUpdate
{
    void Update(float deltaTime);
}

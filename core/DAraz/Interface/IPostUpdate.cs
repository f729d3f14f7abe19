namespace DAraz.Interface;

/// <summary>What works in every frame once all updates and the ticks of services are done.</summary>
public interface IPostUpdate
{
    void PostUpdate(float deltaTime);
}

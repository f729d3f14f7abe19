namespace DAraz.Interface;

/// <summary>What works late in every frame, after all updates.</summary>
public interface ILateUpdate
{
    void LateUpdate(float deltaTime);
}

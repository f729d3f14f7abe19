namespace DAraz.Interface;

/// <summary>What works in steps of one length, however long the frames are.</summary>
public interface IFixedUpdate
{
    void FixedUpdate(float deltaTime);
}

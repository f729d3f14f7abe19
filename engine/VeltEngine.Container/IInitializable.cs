namespace VeltEngine.Container;

/// <summary>An entry point that is called once, when its scope has been built.</summary>
public interface IInitializable
{
    void Initialize();
}

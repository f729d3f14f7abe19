namespace Cutscene;

public interface IFaceRecord<T>
{
    /// <summary>Becomes like the other, and keeps its own lists, parts and curves for that.</summary>
    void CopyFrom(T data);
}

namespace Zproto;

/// <summary>Holds one attribute of an entity, a scene or a model.</summary>
public interface IAttrBase
{
    /// <summary>True until something sets the value, and again after a reset.</summary>
    bool IsDefault { get; }

    void ResetValue(bool markChanged);
}

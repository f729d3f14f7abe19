using System.Buffers;

namespace Halvor.Table;

/// <summary>Base of the configuration records: one set of constants from one file. The last file read is the record.</summary>
public abstract class IGlobal : ReadWriter, IDisposable
{
    readonly ZLoader loader = new();
    ReadProxy proxy;

    protected ref readonly ReadProxy Proxy => ref proxy;

    public override string Suffix => ".glb";

    public void Initialize()
    {
        TableProxyManager.AllocLoader(loader);
        Init(GetType().Name + "Table", "", true);
    }

    public override bool Load(IMemoryOwner<byte> memoryOwner, bool clearData)
    {
        loader.LoadGlobal(memoryOwner);
        proxy = new(loader, loader.Buffer);
        Unmarshal();
        return true;
    }

    /// <summary>Called after each file.</summary>
    protected virtual void Unmarshal() { }

    /// <summary>Forgets decoded texts, so that they are read in the language that is current now.</summary>
    public virtual void ResetMLStringCache() { }

    public override void Clear() { }

    public void Dispose() => Clear();
}

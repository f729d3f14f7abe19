namespace Nimbra;

/// <summary>A record that passes into the cloud's library and out of it.</summary>
public abstract class LudrinBufferBase
{
    public abstract void WriteTo(LudrinBufferWriter writer);
    public abstract void ReadFrom(LudrinBufferReader reader);
    public virtual void BeforeEncode(LudrinBufferWriter writer) { }
    public virtual void BeforeDecode(LudrinBufferReader reader) { }

    public bool Encode(out byte[]? buffer)
    {
        var writer = new LudrinBufferWriter();
        var isWritten = Encode(writer);
        buffer = isWritten ? writer.GetBufferData() : null;
        return isWritten;
    }

    public bool Encode(LudrinBufferWriter? writer) => writer != null && Try(() => writer.Write(this));

    public bool Decode(byte[]? data) => data != null && Decode(new LudrinBufferReader(data));

    public bool Decode(LudrinBufferReader? reader) => reader != null && Try(() =>
    {
        LudrinBufferBase? record = this;
        reader.Read(ref record);
    });

    static bool Try(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception)
        {
            return false;
        }
    }
}

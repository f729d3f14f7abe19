using Orvex;
using VeltEngine.Platform;

namespace Nimbra;

public sealed unsafe class Nimbra : INimbra
{
    public Nimbra() => NimbraTarget.Instance.Initialize();

    public override Result Initialize(InitializeInfo? info)
    {
        NimbraCommon.InitializeInfo = info;
        if (info == null)
            throw new ArgumentNullException(nameof(info), "LudrinInfo could not be null!!");
        if (!info.Encode(out var buffer))
            return new(ErrorCode.InnerError);
        fixed (byte* bytes = buffer)
            return new((ErrorCode)NimbraLibrary.nimbra_init(bytes, buffer!.Length));
    }
}

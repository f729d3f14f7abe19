using Zproto;

namespace Orvex;

static class TransferFlags
{
    /// <summary>A change flag has a bit for each type.</summary>
    public static bool Has(this long changeFlag, ETransferType type) => (changeFlag & type.Bit()) != 0;

    public static long Bit(this ETransferType type) => 1L << (int)type;
}

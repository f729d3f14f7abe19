namespace Nimbra;

public static class NimbraCommon
{
    public static InitializeInfo? InitializeInfo { get; set; }
}

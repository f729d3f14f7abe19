namespace Nimbra;

/// <summary>How much the cloud's parts log.</summary>
public static partial class ADebug
{
    public static LogPriority Level { get; set; } = LogPriority.Info;

    static readonly LogPluginNimbra logger = new();

    public sealed class LogPluginNimbra : LudrinObject, ILogger
    {
        public LogPluginNimbra() : base(false, true) => LogManager.Instance.Register(this);
    }
}

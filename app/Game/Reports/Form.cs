using VeltEngine;

namespace Orvex.BugReport;

/// <summary>What somebody reports, as he wrote it. Its members go to the server by their own names.</summary>
public sealed class Form
{
    public Texture2D? screenShot;
    public string version = "", description = "", expectResult = "", expectTime = "";

    /// <summary>What the game knows about itself.</summary>
    public string trackback = "";

    public string username = "", environment = "", serveraddr = "", branch = "";
    public string pipelineType = "", pipelineQA = "", pipelineQAzh = "", priorityType = "", cc = "";
    public bool onlySubmitLog;
}

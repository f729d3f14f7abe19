namespace Magic;

/// <summary>What an event of one kind needs to be told.</summary>
[Serializable]
public sealed class SkillEventTemplate
{
    public string name = "";
    public List<LogicTemplateParamData> paramList = [];
}

[Serializable]
public sealed class LogicTemplateParamData
{
    public string paramName = "", paramType = "", paramDesc = "", paramValue = "";
}

namespace EPSerialize;

/// <summary>Whose names for the flow classes a text uses.</summary>
public enum NamespaceRewrite
{
    Editor = 0,
    TaskStep = 1,
    None = 2,
}

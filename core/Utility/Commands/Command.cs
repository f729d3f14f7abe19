namespace Orvex.Utility;

/// <summary>An edit that can be taken back.</summary>
public abstract class Command
{
    public override string ToString() => "This is a command without info";

    public abstract void Excute();

    public abstract void Undo();
}

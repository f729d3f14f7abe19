namespace Shared;

static class PassingFolder
{
    /// <summary>Whatever is thrown at the end of a process makes a crash of it: a thread that still writes into the folder may keep it.</summary>
    public static void DeleteAtEnd(string folder) => AppDomain.CurrentDomain.ProcessExit += (_, _) =>
    {
        try
        {
            Directory.Delete(folder, true);
        }
        catch (IOException)
        {
        }
    };
}

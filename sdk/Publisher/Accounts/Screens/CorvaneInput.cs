namespace COM.Corvane.PC;

/// <summary>What dialogs tell of the player's input, and of requests that failed.</summary>
static class CorvaneInput
{
    public const int BadEmail = 3111, BadPassword = 3112, BadCode = 3113, Different = 3114;

    /// <summary>Whether all conditions hold. The code of the first that does not is shown.</summary>
    public static bool Check(params ReadOnlySpan<(bool Holds, int Code)> conditions)
    {
        foreach (var (holds, code) in conditions)
            if (!holds)
            {
                CorvaneUIManager.ShowToast(code, "");
                return false;
            }
        return true;
    }

    public static void Fail(int code, string message)
    {
        CorvaneUIManager.DismissLoading();
        CorvaneUIManager.ShowToast(code, message);
    }
}

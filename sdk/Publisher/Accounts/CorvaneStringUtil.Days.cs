using System.Globalization;
using VeltEngine;

namespace COM.Corvane.PC;

// Players who come back day after day are counted.
partial class CorvaneStringUtil
{
    const string DaysKey = "continue_login_ary_key", DayFormat = "yyyy-MM-dd";
    const int MostDays = 14;

    public static string GetDateTime() => DateTime.Now.ToString(DayFormat, CultureInfo.InvariantCulture);

    public static void ProcessContinueLoginEvent() => ProcessContinueLoginEvent(GetDateTime());

    internal static void ProcessContinueLoginEvent(string today)
    {
        var days = Preferences.GetString(DaysKey) is { Length: > 0 } kept ? kept.Split(',').ToList() : [];
        if (days.Contains(today))
            return;
        days.Add(today);
        if (days.Count > MostDays)
            days.RemoveRange(0, days.Count - MostDays);
        Preferences.SetString(DaysKey, string.Join(',', days));
        Preferences.Save();
        foreach (var day in (ReadOnlySpan<int>)[2, 3, 4, 5, 6, 7, 10, 14])
            CheckContinueDayEvent(day, days);
    }

    static void CheckContinueDayEvent(int day, List<string> ary)
    {
        if (IsContinueDay(day, ary))
            CorvanePCImpl.SdkEvent($"continue_login_{day}", true);
    }

    /// <summary>Whether the last so many dates follow each other.</summary>
    internal static bool IsContinueDay(int day, IReadOnlyList<string>? ary)
    {
        if (ary == null || ary.Count < day)
            return false;
        DateTime? before = null;
        foreach (var text in ary.Skip(ary.Count - day))
        {
            if (!DateTime.TryParseExact(text, DayFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date) || before != null && date != before.Value.AddDays(1))
                return false;
            before = date;
        }
        return true;
    }
}

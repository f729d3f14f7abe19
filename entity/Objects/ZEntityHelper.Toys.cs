/*
 * Decides how much of a toy is shown and applies it to its model and its function. The player's
 * setting counts only for maskable toys of others; the rest get EAll. GetToySwitch decides,
 * SetToyVisible applies, and the refresh methods join the two for one toy or for all.
 */
using Halvor;
using Orvex.Utility;

namespace Orvex.ZGame;

// Players choose how much they want to see of the toys of others.
partial class ZEntityHelper
{
    const int ToySetting = 5000;

    public static EToySwitch GetToySwitch(ToyEnt toyEnt) => toyEnt.IsBelongPlayer || !CanBeMasked(toyEnt) ? EToySwitch.EAll : ReadToySetting();

    public static void SetToyVisible(ToyEnt toyEnt, EToySwitch toySwitch)
    {
        // Enum.TryParse also accepts numbers that name no member, so a stored setting can arrive
        // here with such a value; the toy then stays as it was.
        if (toySwitch is not (EToySwitch.EClose or EToySwitch.EVisible or EToySwitch.EAll))
            return;
        // EClose hides the model, EVisible shows it with the toy disabled, and EAll shows and
        // enables it.
        SetModelVisible(toyEnt, toySwitch != EToySwitch.EClose, EVisibleSource.ECommon);
        toyEnt.SetToyEnabled(toySwitch == EToySwitch.EAll);
    }

    public static void RefreshToyVisible(ToyEnt toyEnt) => SetToyVisible(toyEnt, GetToySwitch(toyEnt));

    /// <summary>After a change of the setting.</summary>
    public static void RefreshAllToyVisible()
    {
        // Read and parsed once for the whole loop. Toys skipped below have EAll whatever the
        // setting is.
        var setting = ReadToySetting();
        foreach (var toy in ZEntityMgr.Instance.ToyDict.Values)
            if (!toy.IsBelongPlayer && CanBeMasked((ToyEnt)toy))
                SetToyVisible((ToyEnt)toy, setting);
    }

    /// <summary>
    /// A toy without a row counts as maskable.
    /// </summary>
    static bool CanBeMasked(ToyEnt toy) => !ToyObjectTableBase.Rows.TryGetValue(toy.BaseId, out var row) || row.CanMask;

    /// <summary>
    /// Text that is missing or cannot be parsed gives EClose.
    /// </summary>
    static EToySwitch ReadToySetting() =>
        Enum.TryParse<EToySwitch>(ZSettingUtility.GetServerDataStringByKey(ToySetting), out var setting) ? setting : EToySwitch.EClose;
}

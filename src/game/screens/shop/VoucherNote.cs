namespace Grimsquad.Screens;

/// <summary>Tells the player how much play money he has.</summary>
internal static class VoucherNote
{
    /// <summary>Tells how many vouchers there are, and how many the next month brings.</summary>
    public static string Write(int cents) =>
        Localizer.Join(string.Format(Localizer.text("PAY_PLAY_MONEY"), Vouchers.Write(cents)), WriteNext(cents));

    /// <summary>Tells how many vouchers the next month brings. A full purse gets no more.</summary>
    public static string WriteNext(int cents) => Math.Min(Vouchers.Monthly, Vouchers.Most - cents) is >= 100 and var more
        ? string.Format(Localizer.text("PAY_MORE_COMES"), Vouchers.Write(more)) : "";
}

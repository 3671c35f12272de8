/*
 * Pins how amounts become text: shortened as their place asks, with the symbol on the side that
 * language or currency wants, and cut for experience. The locale, the default placement and the
 * Mediator are static and shared by all tests of the process. The constructor therefore sets the
 * first two, and Dispose drops the locale and the subscriptions.
 */
using System.Globalization;
using Xunit;

namespace Game.Tests.Shop;

public sealed class MoneyTests : IDisposable
{
    public MoneyTests()
    {
        StringDatabase.Instance.SelectedLocale = new Locale("en");
        // An app that ran in another test has had it configured.
        PriceFormatter.DefaultPlacement = default;
    }

    public void Dispose()
    {
        StringDatabase.Instance = null;
        Mediator.Reset();
    }

    /// <summary>
    /// CASH, BONUS_CASH and GEMS come in hundredths: 123456 is 1234.56, or $1.2 K in the header.
    /// Other codes are taken whole, and case counts, so 150 of "cash" stays 150. 1225 is 12.25 and
    /// gives $12.3, the half going up.
    /// </summary>
    [Theory]
    [InlineData(123456, "CASH", FormatRequestSource.TopHeader, "$1.2 K")]
    [InlineData(123456, "BONUS_CASH", FormatRequestSource.TopHeaderBubble, "$1234.56")]
    [InlineData(123456, "CASH", FormatRequestSource.WithdrawalLimit, "$1,234.56")]
    [InlineData(100000, "CASH", FormatRequestSource.WithdrawalLimit, "$1,000")]
    [InlineData(10000000, "CASH", FormatRequestSource.TopHeaderBubble, "$100 K")]
    [InlineData(-150000, "CASH", FormatRequestSource.Withdrawal, "$-1.5 K")]
    [InlineData(1225, "CASH", FormatRequestSource.TopHeader, "$12.3")]
    [InlineData(250, "GEMS", FormatRequestSource.ArenaPanel, "2.5")]
    [InlineData(250, "GEMS", FormatRequestSource.TopHeader, "2")]
    [InlineData(2500000, "xp", FormatRequestSource.Rewards, "2.5 M")]
    [InlineData(150, "cash", FormatRequestSource.TopHeader, "150")]
    public void Amounts_are_as_short_as_their_place_asks(int amount, string code, FormatRequestSource source, string text) =>
        Assert.Equal(text, MoneyFormatResolver.Format(amount, code, source));

    /// <summary>
    /// Locale lets the culture choose the side, so USD stands behind under de-DE; Currency keeps $
    /// in front and € behind in whatever culture. A symbol given instead of a code is used as it
    /// is. CHF and qqq appear as capitals with a space, and a blank currency leaves the bare
    /// number.
    /// </summary>
    [Theory]
    [InlineData("USD", "de-DE", CurrencyPlacementSource.Locale, "5 $")]
    [InlineData("usd", "de-DE", CurrencyPlacementSource.Currency, "$5")]
    [InlineData("$", "en-US", CurrencyPlacementSource.Locale, "$5")]
    [InlineData("EUR", "en-US", CurrencyPlacementSource.Currency, "5 €")]
    [InlineData("CHF", "en-US", CurrencyPlacementSource.Locale, "CHF 5")]
    [InlineData("US$", "en-US", CurrencyPlacementSource.Locale, "US$5")]
    [InlineData("THB", "en-US", CurrencyPlacementSource.Locale, "฿5")]
    [InlineData("qqq", "en-US", CurrencyPlacementSource.Locale, "QQQ 5")]
    [InlineData(" ", "en-US", CurrencyPlacementSource.Locale, "5")]
    public void The_symbol_stands_where_the_language_or_the_currency_wants_it(string currency, string culture, CurrencyPlacementSource placement, string text)
    {
        Assert.Equal(text, PriceFormatter.Format("5", currency, new CultureInfo(culture), placement));
        // The overload for numbers may put a non-breaking space before or after the symbol, so it
        // is made a plain one before comparing.
        if (currency != " ")
            Assert.Equal(text, PriceFormatter.Format(5f, currency, new CultureInfo(culture), placement).Replace('\u00a0', ' '));
    }

    /// <summary>
    /// The value counts cents even with decimals: 500.00 is $5, and whole dollars lose their zeros.
    /// What is no number becomes $0.
    /// </summary>
    [Theory]
    [InlineData("499", "$4.99")]
    [InlineData("49", "$0.49")]
    [InlineData("500.00", "$5")]
    [InlineData("free", "$0")]
    public void A_price_keeps_its_cents_wherever_the_phone_is_from(string cents, string text)
    {
        var before = CultureInfo.CurrentCulture;
        // In de-DE the dot groups thousands and the comma parts the cents, so reading or writing
        // by the current culture would show up here. The culture is put back in the finally block,
        // even when the check fails.
        CultureInfo.CurrentCulture = new("de-DE");
        try
        {
            Assert.Equal(text, new ShopBundlePriceModel(new ShopBundlePriceDto { Value = cents, Currency = "$" }).Text);
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }

    [Theory]
    [InlineData("de")]
    [InlineData("fr")]
    public void A_price_is_written_like_the_balance_beside_it(string language)
    {
        StringDatabase.Instance.SelectedLocale = new Locale(language);
        // 123456 hundredths and the price 1234.56 are the same sum, so both formatters must agree
        // on separators and side.
        Assert.Equal(MoneyFormatResolver.Format(123456, "CASH", FormatRequestSource.WithdrawalLimit), PriceFormatter.Format(1234.56f, "USD").Replace('\u00a0', ' '));
    }

    [Fact]
    public void The_side_of_the_symbol_is_configured_from_afar()
    {
        var changes = 0;
        Mediator.Subscribe<PriceFormatChanged>(_ => changes++);
        StringDatabase.Instance.SelectedLocale = new Locale("de");
        var remote = new SampleRemoteConfig { Value = "locale" };
        using var service = new PriceFormatSettingsService(remote);
        service.Initialise();
        // Initialise applies the value that is already there without announcing a change.
        Assert.Equal(("5 $", 0), (PriceFormatter.Format("5", "USD"), changes));
        // The first value differs from "locale" once trimmed and read without regard to case, so
        // it raises the one change. The same value again, an unknown one and null all leave the
        // symbol in front, and the count stays at 1.
        foreach (var value in new[] { " Currency ", "currency", "right", null })
        {
            remote.Value = value;
            remote.Fetch();
            Assert.Equal(("$5", 1), (PriceFormatter.Format("5", "USD"), changes));
        }
    }

    /// <summary>
    /// Two decimals are kept and the rest dropped: 1999 is 1.99k, not 2k. Zeros at the end go, so
    /// 2300 is 2.3k.
    /// </summary>
    [Theory]
    [InlineData(999, "999")]
    [InlineData(1999, "1.99k")]
    [InlineData(2300, "2.3k")]
    [InlineData(-1500, "-1.5k")]
    [InlineData(2345678, "2.34m")]
    public void Experience_is_cut_not_rounded(double amount, string text) => Assert.Equal(text, XpFormatResolver.Format(amount));
}

/*
 * Holds the message for a day whose content the host lacks, in English and in a table of
 * translations keyed by language code. DayDownloadProgressView reads it when a download ends in a
 * ContentMissingException and writes it on its error screen. Nothing here has to be loaded first,
 * so the message is at hand when downloads fail.
 */
using Game.Localisation;

namespace Game.Content.Downloads;

/// <summary>What the player reads after a 404. It lives in code, since a language's own table may be what is missing.</summary>
internal static class ContentMissingText
{
    private const string English = "This chapter isn't available right now. Please try again later.";

    /// <summary>
    /// Keys are matched exactly, case included. A code entered twice would silently keep the later
    /// text, since the initializer assigns through the indexer.
    /// </summary>
    private static readonly Dictionary<string, string> Translations = new()
    {
        ["fr"] = "Ce chapitre n'est pas disponible pour le moment. Réessaie plus tard.",
        ["de"] = "Dieses Kapitel ist gerade nicht verfügbar. Bitte versuche es später erneut.",
        ["es"] = "Este capítulo no está disponible ahora mismo. Inténtalo más tarde.",
        ["pt"] = "Este capítulo não está disponível no momento. Tente novamente mais tarde.",
        ["it"] = "Questo capitolo al momento non è disponibile. Riprova più tardi.",
        ["ru"] = "Эта глава сейчас недоступна. Попробуйте позже.",
        ["ja"] = "このチャプターは現在ご利用いただけません。しばらくしてからもう一度お試しください。",
        ["id"] = "Bab ini sedang tidak tersedia. Silakan coba lagi nanti.",
        ["tr"] = "Bu bölüm şu anda kullanılamıyor. Lütfen daha sonra tekrar dene.",
        ["hi"] = "यह अध्याय अभी उपलब्ध नहीं है। कृपया बाद में फिर से कोशिश करें।",
        ["pl"] = "Ten rozdział jest teraz niedostępny. Spróbuj ponownie później.",
        ["zh"] = "此章节暂时无法使用，请稍后再试。",
        ["zh-Hant"] = "此章節暫時無法使用，請稍後再試。",
        ["ko"] = "이 챕터는 지금 이용할 수 없습니다. 나중에 다시 시도해 주세요.",
        ["nl"] = "Dit hoofdstuk is nu niet beschikbaar. Probeer het later opnieuw.",
        ["ar"] = "هذا الفصل غير متاح حاليًا. يرجى المحاولة لاحقًا.",
        ["fil"] = "Hindi available ang kabanatang ito ngayon. Subukan ulit mamaya.",
        ["th"] = "บทนี้ยังไม่พร้อมใช้งานในขณะนี้ โปรดลองอีกครั้งในภายหลัง",
        ["vi"] = "Chương này hiện không khả dụng. Vui lòng thử lại sau.",
    };

    /// <summary>
    /// Picked anew at each read. English goes along as a separate argument because the table has no
    /// entry for it.
    /// </summary>
    public static string InSelectedLanguage => InlineLocalizer.Pick(Translations, English);
}

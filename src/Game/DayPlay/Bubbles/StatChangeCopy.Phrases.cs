namespace Game.DayPlay.Bubbles;

public static partial class StatChangeCopy
{
    /// <summary>By the dialogue's language code, which knows more languages than the string tables do.</summary>
    private static readonly Dictionary<string, string[]> Phrases = new()
    {
        ["en"] =
        [
            "Gems spent", "Gems earned", "Cash spent", "Cash earned", "Reputation lost", "Reputation gained",
            "Power lost", "Power gained", "Health lost", "Health restored",
        ],
        ["fr"] =
        [
            "Gemmes dépensées", "Gemmes gagnées", "Argent dépensé", "Argent gagné", "Réputation perdue", "Réputation gagnée",
            "Puissance perdue", "Puissance gagnée", "Santé perdue", "Santé restaurée",
        ],
        ["de"] =
        [
            "Edelsteine ausgegeben", "Edelsteine erhalten", "Geld ausgegeben", "Geld verdient", "Ruhm verloren", "Ruhm gewonnen",
            "Macht verloren", "Macht gewonnen", "Gesundheit verloren", "Gesundheit wiederhergestellt",
        ],
        ["es"] =
        [
            "Gemas gastadas", "Gemas ganadas", "Dinero gastado", "Dinero ganado", "Reputación perdida", "Reputación ganada",
            "Poder perdido", "Poder ganado", "Salud perdida", "Salud restaurada",
        ],
        ["pt"] =
        [
            "Gemas gastas", "Gemas ganhas", "Dinheiro gasto", "Dinheiro ganho", "Reputação perdida", "Reputação ganha",
            "Poder perdido", "Poder ganho", "Saúde perdida", "Saúde restaurada",
        ],
        ["ru"] =
        [
            "Потрачены кристаллы", "Получены кристаллы", "Потрачены деньги", "Заработаны деньги", "Репутация снижена", "Репутация повышена",
            "Власть ослабла", "Власть усилилась", "Здоровье снижено", "Здоровье восстановлено",
        ],
        ["ja"] =
        [
            "ジェムを消費", "ジェムを獲得", "キャッシュを消費", "キャッシュを獲得", "評判ダウン", "評判アップ",
            "パワーダウン", "パワーアップ", "体力ダウン", "体力回復",
        ],
        ["id"] =
        [
            "Permata terpakai", "Permata didapat", "Uang terpakai", "Uang didapat", "Reputasi turun", "Reputasi naik",
            "Kekuatan turun", "Kekuatan naik", "Kesehatan turun", "Kesehatan pulih",
        ],
        ["tr"] =
        [
            "Mücevher harcandı", "Mücevher kazanıldı", "Para harcandı", "Para kazanıldı", "İtibar düştü", "İtibar arttı",
            "Güç azaldı", "Güç arttı", "Sağlık azaldı", "Sağlık yenilendi",
        ],
        ["hi"] =
        [
            "रत्न खर्च हुए", "रत्न मिले", "नकद खर्च हुआ", "नकद मिला", "प्रतिष्ठा घटी", "प्रतिष्ठा बढ़ी",
            "शक्ति घटी", "शक्ति बढ़ी", "स्वास्थ्य घटा", "स्वास्थ्य बहाल हुआ",
        ],
        ["it"] =
        [
            "Gemme spese", "Gemme guadagnate", "Denaro speso", "Denaro guadagnato", "Reputazione persa", "Reputazione guadagnata",
            "Potere perso", "Potere guadagnato", "Salute persa", "Salute ripristinata",
        ],
        ["pl"] =
        [
            "Wydano klejnoty", "Zdobyto klejnoty", "Wydano gotówkę", "Zarobiono gotówkę", "Reputacja spadła", "Reputacja wzrosła",
            "Moc spadła", "Moc wzrosła", "Zdrowie spadło", "Zdrowie przywrócone",
        ],
        ["zh"] =
        [
            "消耗宝石", "获得宝石", "花费现金", "获得现金", "声望下降", "声望提升",
            "权力下降", "权力提升", "生命值下降", "生命值恢复",
        ],
        ["zh-Hant"] =
        [
            "消耗寶石", "獲得寶石", "花費現金", "獲得現金", "聲望下降", "聲望提升",
            "權力下降", "權力提升", "生命值下降", "生命值恢復",
        ],
        ["ko"] =
        [
            "젬 사용", "젬 획득", "자금 사용", "자금 획득", "평판 하락", "평판 상승",
            "권력 하락", "권력 상승", "체력 감소", "체력 회복",
        ],
        ["nl"] =
        [
            "Edelstenen uitgegeven", "Edelstenen verdiend", "Geld uitgegeven", "Geld verdiend", "Reputatie verloren", "Reputatie gewonnen",
            "Macht verloren", "Macht gewonnen", "Gezondheid verloren", "Gezondheid hersteld",
        ],
        ["ar"] =
        [
            "تم إنفاق الجواهر", "تم كسب الجواهر", "تم إنفاق النقود", "تم كسب النقود", "انخفضت السمعة", "ارتفعت السمعة",
            "انخفضت القوة", "ازدادت القوة", "انخفضت الصحة", "استُعيدت الصحة",
        ],
        ["fil-ph"] =
        [
            "Nagastos na gems", "Nakuhang gems", "Nagastos na pera", "Kinitang pera", "Bumaba ang reputasyon", "Tumaas ang reputasyon",
            "Bumaba ang kapangyarihan", "Tumaas ang kapangyarihan", "Bumaba ang kalusugan", "Naibalik ang kalusugan",
        ],
        ["th"] =
        [
            "ใช้อัญมณี", "ได้รับอัญมณี", "ใช้เงิน", "ได้รับเงิน", "ชื่อเสียงลดลง", "ชื่อเสียงเพิ่มขึ้น",
            "พลังลดลง", "พลังเพิ่มขึ้น", "พลังชีวิตลดลง", "ฟื้นฟูพลังชีวิต",
        ],
        ["vi"] =
        [
            "Đã dùng đá quý", "Nhận được đá quý", "Đã tiêu tiền", "Kiếm được tiền", "Uy tín giảm", "Uy tín tăng",
            "Sức mạnh giảm", "Sức mạnh tăng", "Sức khỏe giảm", "Hồi phục sức khỏe",
        ],
    };
}

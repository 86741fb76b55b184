#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

// Every family of offers has three tables: the promotions, which follow each other, their packs, and what
// each pack holds. Most columns say where and how a text or picture stands on the card.

struct RecommendRecord {
    int id = 0;
    int curUserType = 0;  ///< players it is for
    std::string name;
    std::string title1, title2, title3, title4;
    float posX1 = 0, posX2 = 0, posX3 = 0, posX4 = 0;
    float posY1 = 0, posY2 = 0, posY3 = 0, posY4 = 0;
    std::string color1, color2, color3, color4;
    int size1 = 0, size2 = 0, size3 = 0, size4 = 0;
    int nextPromo = 0;
    int userType1 = 0, userType2 = 0;
    std::int64_t lifeTime_ = 0;  ///< see lifeTime
    std::int64_t alertTime = 0;
    std::int64_t delayTime = 0;
    int repeat = 0;             ///< up to this repeat the next column holds
    std::string timePerRepeat;  ///< life times by repeat

    bool lifeTime_change = false;  ///< the time of this repeat was worked out
    std::int64_t lifeTime();
    void SetLifeTime(std::int64_t value) { lifeTime_ = value; }
};

/// Promotions in their order.
template <class Record>
class Promotions : public KeyedTable<Record, int> {
public:
    Shared<Record> GetConfigById(int id) const { return this->FindByKey(id); }
    const List<Shared<Record>>& GetAllConfig() const { return this->records; }
    int GetNumOfPromos() const { return this->count(); }
    int GetFirstPromoID() const { return this->records.first()->id; }
    int GetFirstPromoIDByUserType(int userType) const {  ///< -1 when there is none
        const Shared<Record> first = this->FirstWith(&Record::curUserType, userType);
        return first ? first->id : -1;
    }
    /// After the promotion at this place of the table; for another kind of players their first one.
    int GetNextPromoID(int place, int userType) const {
        const Shared<Record>& current = this->records[place];
        return current->curUserType == userType ? current->nextPromo : GetFirstPromoIDByUserType(userType);
    }

protected:
    explicit Promotions(std::string name) : KeyedTable<Record, int>(std::move(name), "id") {}
};

class ConfigRecommend : public Promotions<RecommendRecord> {
public:
    ConfigRecommend() : Promotions("ConfigRecommend") {}

    int GetIDbyIndex(int index) const { return index >= 0 && index < count() ? records[index]->id : 0; }
    /// The promotions' times are worked out again when they are next read.
    void ResetLifeTime();

protected:
    void OnDataLoaded() override;
};

struct RecommendPackRecord {
    int index = 0;
    int promoType = 0;  ///< id of the promotion
    float posX = 0, posY = 0;
    int sizeX = 0, sizeY = 0;
    std::int16_t purchaseId = 0;  ///< number of the store product
    std::string name;
    int balanceUserType = 0;  ///< players that it is balanced for
    float price = 0;
    // Crossed out.
    std::string fakePrice, fColor;
    float fPosX = 0, fPosY = 0;
    int fSize = 0;
    bool hasArrow = false;
    float aPosX = 0, aPosY = 0, aScale = 0;
    std::string label1, label2, dim1, dim2, color1, color2;
    float posX1 = 0, posX2 = 0, posY1 = 0, posY2 = 0;
    int size1 = 0, size2 = 0;
    bool hasOffer = false;
    std::string offerStr;
    int buyTimes = 0;  ///< how often it can be bought
    std::string bgExt;
    bool highlightText = false;
    bool highlightItem = false, highlightItem2 = false;
    float highlightItemX = 0, highlightItemY = 0, highlightItem2X = 0, highlightItem2Y = 0;
    bool hasBandroll = false;
    std::string bandrollText;
    std::string nameColor, priceColor, timerColor;
    float priceX = 0, priceY = 0, timerX = 0, timerY = 0;
    int priceSize = 0, timerSize = 0;
};

class ConfigRecommendPack : public KeyedTable<RecommendPackRecord, int> {
public:
    ConfigRecommendPack() : KeyedTable("ConfigRecommendPack", "index") {}

    Shared<Row> GetConfigByIndex(int index) const { return FindByKey(index); }
    const RowList& GetAllConfig() const { return records; }
    Shared<Row> GetPack(int id) const { return FirstWith(&Row::index, id); }
    int GetPackIndexByPurchaseID(int purchaseId) const;  ///< -1 when there is none
    Shared<Row> GetConfigByPurchaseId(int purchaseId) const {
        return FirstWith(&Row::purchaseId, purchaseId);
    }
    int GetNumOfPack() const { return count(); }
    int GetNumOfPack(int type) const;  ///< different ones of the promotion
    RowList GetListConfigByType(int type) const;
    /// The packs of these products, which from now on are balanced for `packType`.
    RowList GetListPacks(const List<int>& purchaseIds, int packType) const;
    void SetPackType(int packType);
};

struct RecommendPackItemRecord {
    int index = 0;
    int packID = 0;    ///< index of the pack
    std::string item;  ///< picture name of the gun
    std::string type;  ///< GUN, SKIN, EQUIPMENT, NONE ...
    std::string icon;  ///< of a skin; ends with its index: skin_ak_3
    int amount = 0;
    int totalGold = 0;  ///< what it is worth
    float scale = 0;
    float posX = 0, posY = 0;
    std::string label1, label2, color1, color2;
    float posX1 = 0, posX2 = 0, posY1 = 0, posY2 = 0;
    int size1 = 0, size2 = 0, depth1 = 0, depth2 = 0;
    // The badge of exclusive items.
    bool hasExclusive = false;
    std::string exImage;
    float exScale = 0, exPosX = 0, exPosY = 0;
    int exDimW = 0, exDimH = 0, exDepth = 0;
    // The description and its arrow.
    std::string labelDes, desColor;
    float desScale = 0, desPosX = 0, desPosY = 0, desRotX = 0, desRotY = 0, desRotZ = 0;
    int desAlign = 0, desSize = 0;
    float desArrowPosX = 0, desArrowPosY = 0;
    bool hasEventLabel = false;
    std::string eventName;
    bool isShow = false;
    int fakeAmount = 0;  ///< crossed out
    float fakeAmountX = 0, fakeAmountY = 0;
    int redLineSize = 0;
    std::string extraIcon;
    int label1FontStyle = 0, label2FontStyle = 0;
};

class ConfigRecommendPackItem : public KeyedTable<RecommendPackItemRecord, int> {
public:
    ConfigRecommendPackItem() : KeyedTable("ConfigRecommendPackItem", "index") {}
    Shared<Row> GetConfigByIndex(int index) const { return FindByKey(index); }
    RowList GetListItemByPackID(int packID) const { return AllWith(&Row::packID, packID); }
};

}  // namespace QProject
